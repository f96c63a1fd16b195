/*
 * Lists the versions in which a type of truck can be bought, each with its equipment. `models`
 * holds them by type, and `versionsOf` makes the rows at each request. The equipment travels as a
 * JSON text in `detail`, which the app has to parse again.
 */
import type { BuyCarVersion } from '@/api/buyCar';
import type { CloudPart } from '../context';
import { Denial, ok } from '../reply';

type Equipment = Record<string, string>;

/**
 * What the versions of the tractor share. They spread it first, so that an entry of their own with
 * the same name wins: 港口版 replaces the cab by 平顶单卧铺.
 */
const electricTractor: Equipment = {
  驱动形式: '6×4',
  准拖挂车总质量: '40 吨',
  电机峰值功率: '480 kW',
  变速器: '4 挡 AMT',
  驾驶室: '高顶双卧铺',
  悬架: '前少片簧，后四气囊',
  制动: '盘式制动，EBS',
};
const electricTipper: Equipment = {
  驱动形式: '8×4',
  总质量: '31 吨',
  电机峰值功率: '410 kW',
  货箱: '5.8 米 U 型斗',
  制动: '鼓式制动，ABS',
};

/** By the ids of the catalogue's vehicle types. */
const models: Record<string, Record<string, Equipment>> = {
  11: {
    标准版: {
      ...electricTractor,
      动力电池: '磷酸铁锂 423 kWh',
      满载续航: '260 km',
      快充: '双枪 60 分钟充至 80%',
    },
    长续航版: {
      ...electricTractor,
      动力电池: '磷酸铁锂 600 kWh',
      满载续航: '380 km',
      快充: '双枪 75 分钟充至 80%',
    },
    换电版: { ...electricTractor, 动力电池: '磷酸铁锂 282 kWh', 满载续航: '170 km', 换电: '5 分钟' },
    港口版: {
      ...electricTractor,
      动力电池: '磷酸铁锂 350 kWh',
      驾驶室: '平顶单卧铺',
      轮胎: '12R22.5 港口专用',
    },
  },
  12: {
    氢燃料版: {
      驱动形式: '6×4',
      准拖挂车总质量: '39 吨',
      燃料电池额定功率: '200 kW',
      储氢: '35 MPa，8 瓶共 60 kg',
      动力电池: '磷酸铁锂 105 kWh',
      满载续航: '620 km',
      加氢: '15 分钟',
    },
  },
  21: {
    标准版: { ...electricTipper, 动力电池: '磷酸铁锂 423 kWh' },
    矿用版: { ...electricTipper, 动力电池: '磷酸铁锂 528 kWh', 货箱: '6.2 米加厚斗' },
  },
};

/**
 * An id is the type times 10 plus the place in the list: 换电版, the third of type 11, gets 112.
 * Reordering versions changes their ids, and an eleventh version of type 11 would get 120, the
 * first id of type 12.
 */
const versionsOf = (id: string): BuyCarVersion[] =>
  Object.entries(models[id] ?? {}).map(([version, equipment], index) => ({
    id: Number(id) * 10 + index,
    version,
    detail: JSON.stringify(equipment),
  }));

const buyCar: CloudPart = (app) => {
  // Whoever looks for a truck need not be signed in.
  app.get<{ Params: { id: string } }>(
    '/app/app-vehicle-manager/v1.0/buy-car/list/detail/:id',
    async ({ params: { id } }) => {
      // `versionsOf` alone would answer an unknown type with an empty list, so it is refused here
      // first.
      if (!models[id]) throw new Denial('没有该车型');
      return ok(versionsOf(id));
    },
  );
};
export default buyCar;
