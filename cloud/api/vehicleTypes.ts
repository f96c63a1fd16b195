/*
 * Describes the showroom's vehicle types and serves a page for each. The catalogue holds what is
 * written by hand; ids, addresses and attributes are worked out from it on request. Ids come from
 * a type's place in the catalogue, and the page route finds its type by working out the same ids
 * again. The test drive builds its choice from the same list, so the ids agree there too.
 */
import type { FastifyRequest } from 'fastify';
import type { VehicleSeries } from '@/api/vehicleTypes';
import { address, pictureAddress, truckAddress } from '../addresses';
import { articlePage } from '../articlePage';
import type { CloudPart } from '../context';
import { ok, Refusal } from '../reply';
import { truckModels } from '../vehicles/models';

/**
 * The few values that the attributes need, taken either from the catalogue or from a truck model.
 * The curb weight stands at the top here, while a model keeps it below its specification.
 */
interface Figures {
  /**
   * Decides which unit the capacity has and under which label it is shown.
   */
  fuel: 'electric' | 'hydrogen';
  /** kWh, or kg of hydrogen */
  capacity: number;
  /** km */
  range: number;
  /** kg */
  curbWeight: number;
}

/**
 * One entry of the showroom. It carries no id, because that follows from its position.
 */
interface Type {
  /**
   * More than a label: without figures of its own, a type is matched with a truck model by exactly
   * this name.
   */
  name: string;
  content: string;
  /** Its upright picture, below the showroom's. */
  picture: string;
  /** The picture is the first one of a video. */
  moves?: boolean;
  /** The kind that the 3D page turns. */
  kind: string;
  /** Of a type that the sample company has none of. */
  figures?: Figures;
  /** Names of pictures below the scenes. */
  scenes: string[];
}

/**
 * Order matters. A series or type put in before others shifts the ids behind it, and with them the
 * page addresses and the types that bookings name; one added at the end of the last series leaves
 * them alone.
 */
const catalogue: { name: string; types: Type[] }[] = [
  {
    name: '牵引车',
    types: [
      {
        name: '纯电牵引（6x4）',
        content: '短倒干线，一车两用',
        picture: 'tractor-electric',
        kind: 'tractor-electric',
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
        picture: 'tractor-hydrogen',
        moves: true,
        kind: 'tractor-hydrogen',
        scenes: ['hydrogen', 'highway-tractor-hydrogen', 'winter-tractor-hydrogen'],
      },
      {
        name: '换电牵引（6x4）',
        content: '五分钟换电，接着上路',
        picture: 'tractor-swap',
        kind: 'tractor-electric',
        figures: { fuel: 'electric', capacity: 282, range: 210, curbWeight: 9350 },
        scenes: ['charging', 'city-tractor-electric', 'highway', 'port'],
      },
    ],
  },
  {
    name: '自卸车',
    types: [
      {
        name: '纯电自卸（8x4）',
        content: '重载下坡，边走边充',
        picture: 'dump-truck',
        kind: 'dump-truck',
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
        picture: 'cargo-truck',
        kind: 'cargo-truck',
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
        picture: 'sanitation-truck',
        kind: 'sanitation-truck',
        scenes: ['city', 'winter-sanitation-truck'],
      },
      {
        name: '纯电搅拌（8x4）',
        content: '工地之间，低噪穿行',
        picture: 'mixer-truck',
        kind: 'mixer-truck',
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
        picture: 'maple-h1',
        kind: 'tractor-electric',
        figures: { fuel: 'electric', capacity: 513, range: 420, curbWeight: 10800 },
        scenes: ['long-haul', 'highway', 'winter-tractor-electric', 'charging'],
      },
      {
        name: '澹枫 H2',
        content: '港口先锋',
        picture: 'maple-h2',
        kind: 'tractor-electric',
        figures: { fuel: 'electric', capacity: 350, range: 280, curbWeight: 9700 },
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

function figuresOf({ name, figures }: Type): Figures {
  // Figures of its own win, so no model is looked for. This is how a type that has no truck model
  // gets its data.
  if (figures) return figures;
  // The name has to match a modelName to the letter, full-width brackets included. Without a match
  // the next line throws as it reads the specification, and the whole list fails with it.
  const model = truckModels.find(({ modelName }) => modelName === name)!;
  return { ...model, curbWeight: model.specification.curbWeight };
}

/**
 * Serves both the list and the page, so the two show the same figures. A curb weight of 9350 kg
 * comes out as '9.35 吨'.
 */
function attributesOf(type: Type) {
  const { fuel, capacity, range, curbWeight } = figuresOf(type);
  return [
    fuel === 'electric'
      ? { name: '电池容量', content: `${capacity} kWh` }
      : { name: '储氢量', content: `${capacity} kg` },
    { name: '续航里程', content: `${range} km` },
    { name: '整备质量', content: `${(curbWeight / 1000).toFixed(2)} 吨` },
  ];
}

const TIP = '续航里程为标载、常温下的测试值，实际里程随路况、气温和载荷变化';

/**
 * Series count in tens and types in ones, both from 1: the first type of the first series is 11,
 * the second of the fifth is 52. A series may have at most ten types, as an eleventh would take
 * the first id of the next series.
 */
const typeIdAt = (series: number, index: number) => (series + 1) * 10 + index + 1;

/**
 * Made afresh for each request, because the address helpers take the request to build their links.
 */
export const seriesOf = (request: FastifyRequest): VehicleSeries[] =>
  catalogue.map(({ name, types }, series) => ({
    vehicleTypeName: name,
    vehicleTypes: types.map((type, index) => {
      const vehicleTypeId = typeIdAt(series, index);
      // Has no ending yet. A type that moves gets '.mp4' for the video and '.webp' for its still;
      // the others get '.webp' alone.
      const picture = pictureAddress(request, `showroom/${type.picture}`);
      return {
        vehicleTypeId,
        name: type.name,
        content: type.content,
        ...(type.moves
          ? { type: 3, imageUrl: `${picture}.mp4`, thumbnailUrl: `${picture}.webp` }
          : { type: 1, imageUrl: `${picture}.webp` }),
        detail: address(request, `pages/vehicle-types/${vehicleTypeId}`),
        thirdD: truckAddress(request, type.kind),
        tip: TIP,
        attributes: attributesOf(type),
        detailUrlList: type.scenes.map((scene) => pictureAddress(request, `scenes/${scene}.webp`)),
      };
    }),
  }));

const typePage = (type: Type) => {
  // The first scene is the head picture and the others follow in the body, so a type needs at
  // least one; with an empty list the head picture would be 'scenes/undefined.webp'.
  const [first, ...others] = type.scenes;
  return articlePage({
    title: type.name,
    heading: type.content,
    note: type.name,
    picture: `scenes/${first}.webp`,
    body: `<h2>主要参数</h2>
    ${attributesOf(type)
      .map(({ name, content }) => `<p>${name}：${content}</p>`)
      .join('\n    ')}
    <p class="note">${TIP}</p>
    <h2>在路上</h2>
    ${others
      .map((scene) => `<img class="wide" src="/pictures/app-image/scenes/${scene}.webp" alt="" />`)
      .join('\n    ')}`,
  });
};

const vehicleTypes: CloudPart = (app) => {
  // The showroom is open to whoever looks in, signed in or not.
  app.get('/app/app-foundation/v1.0/beloved-car/list', async (request) => ok(seriesOf(request)));

  app.get<{ Params: { id: string } }>('/pages/vehicle-types/:id', async ({ params }, reply) => {
    // Works the id out for every entry and compares it as text, so that '11' finds the first type
    // and '011' finds none. Nothing has to take an id apart again.
    const type = catalogue
      .flatMap(({ types }, series) => types.map((entry, index) => ({ entry, id: typeIdAt(series, index) })))
      .find(({ id }) => String(id) === params.id);
    if (!type) throw new Refusal(404, '没有这个车型');
    return reply.type('text/html; charset=utf-8').send(typePage(type.entry));
  });
};
export default vehicleTypes;
