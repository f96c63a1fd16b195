import type { FastifyRequest } from 'fastify';
import type { VehicleSeries } from '@/api/vehicleTypes';
import { pictureAddress } from '../addresses';
import type { CloudPart } from '../context';
import { ok } from '../reply';

interface Type {
  name: string;
  content: string;
  /** Names of pictures below the scenes. */
  scenes: string[];
}

const catalogue: { name: string; types: Type[] }[] = [
  {
    name: '牵引车',
    types: [
      {
        name: '纯电牵引（6x4）',
        content: '短倒干线，一车两用',
        scenes: [
          'port',
          'charging',
          'long-haul',
          'highway',
          'winter-tractor-electric',
          'city-tractor-electric',
        ],
      },
      {
        name: '氢燃料牵引（6x4）',
        content: '一次加氢，跨省往返',
        scenes: ['hydrogen', 'highway-tractor-hydrogen', 'winter-tractor-hydrogen'],
      },
    ],
  },
  {
    name: '自卸车',
    types: [
      {
        name: '纯电自卸（8x4）',
        content: '重载下坡，边走边充',
        scenes: ['mine', 'city-dump-truck'],
      },
    ],
  },
  {
    name: '载货车',
    types: [
      {
        name: '纯电载货（4x2）',
        content: '城市冷链，安静准时',
        scenes: ['winter', 'port-cargo-truck', 'city-cargo-truck'],
      },
    ],
  },
  {
    name: '专用车',
    types: [
      {
        name: '氢燃料洗扫（4x2）',
        content: '洁净城市，从清晨开始',
        scenes: ['city', 'winter-sanitation-truck'],
      },
      {
        name: '纯电搅拌（8x4）',
        content: '工地之间，低噪穿行',
        scenes: ['construction', 'highway-mixer-truck'],
      },
    ],
  },
  {
    name: '澹枫',
    types: [
      {
        name: '澹枫 H1',
        content: '长途旗舰',
        scenes: ['long-haul', 'highway', 'winter-tractor-electric', 'charging'],
      },
      {
        name: '澹枫 H2',
        content: '港口先锋',
        scenes: [
          'port',
          'charging',
          'city-tractor-electric',
          'highway',
          'long-haul',
          'winter-tractor-electric',
        ],
      },
    ],
  },
];

export const seriesOf = (request: FastifyRequest): VehicleSeries[] =>
  catalogue.map(({ name, types }, series) => ({
    vehicleTypeName: name,
    vehicleTypes: types.map((type, index) => ({
      vehicleTypeId: (series + 1) * 10 + index + 1,
      name: type.name,
      content: type.content,
      detailUrlList: type.scenes.map((scene) => pictureAddress(request, `scenes/${scene}.webp`)),
    })),
  }));

const vehicleTypes: CloudPart = (app) => {
  // The showroom is open to whoever looks in, signed in or not.
  app.get('/app/app-foundation/v1.0/beloved-car/list', async (request) => ok(seriesOf(request)));
};
export default vehicleTypes;
