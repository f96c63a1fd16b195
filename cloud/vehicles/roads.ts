/**
 * Makes measured curves out of a few corner points for each road, and finds places and addresses
 * on them. When the module loads, each course is smoothed once and its points get their running
 * distance in kilometres. A truck's distance along its road is then looked up among these marks to
 * give position and heading, while an address is found the other way round, from a position to the
 * nearest point and its mark. Longitude comes before latitude throughout.
 */
export type Point = [longitude: number, latitude: number];

/**
 * Points and marks run in step: marks[i] belongs to points[i]. The marks begin at 0 and never
 * fall, which the search in placeOn relies on.
 */
export interface Road {
  /**
   * Not unique: three cities have a ring of the same name. The sweepers' road is found by its
   * name, so renaming that one breaks their plans.
   */
  name: string;
  city: string;
  points: Point[];
  /** Kilometres from the start to each point. */
  marks: number[];
  /**
   * Equal to the last mark; on a ring it includes the way back to the first point.
   */
  length: number;
  /** It leads around its city. */
  isRing: boolean;
}

/** The courses of real trunk roads, roughly: what the trucks drive on and what the map draws. */
const courses: { name: string; city: string; closed?: boolean; points: Point[] }[] = [
  {
    name: '绕城高速',
    city: '四川省成都市',
    closed: true,
    points: [
      [104.066, 30.771],
      [104.115, 30.76],
      [104.16, 30.725],
      [104.178, 30.672],
      [104.17, 30.615],
      [104.13, 30.565],
      [104.07, 30.548],
      [104.01, 30.56],
      [103.975, 30.6],
      [103.962, 30.66],
      [103.975, 30.72],
      [104.015, 30.76],
    ],
  },
  {
    name: '成绵高速',
    city: '四川省德阳市',
    points: [
      [104.115, 30.76],
      [104.155, 30.83],
      [104.22, 30.9],
      [104.29, 30.98],
      [104.36, 31.06],
      [104.4, 31.13],
      [104.47, 31.22],
      [104.56, 31.31],
      [104.66, 31.4],
    ],
  },
  {
    name: '绕城高速',
    city: '陕西省西安市',
    closed: true,
    points: [
      [108.945, 34.395],
      [109.02, 34.385],
      [109.065, 34.34],
      [109.07, 34.27],
      [109.045, 34.205],
      [108.98, 34.175],
      [108.91, 34.17],
      [108.85, 34.185],
      [108.82, 34.23],
      [108.82, 34.3],
      [108.85, 34.36],
      [108.9, 34.39],
    ],
  },
  {
    name: '连霍高速',
    city: '陕西省渭南市',
    points: [
      [109.065, 34.34],
      [109.13, 34.345],
      [109.21, 34.375],
      [109.3, 34.395],
      [109.42, 34.44],
      [109.5, 34.49],
      [109.63, 34.53],
      [109.76, 34.55],
    ],
  },
  {
    name: '广园快速路',
    city: '广东省广州市',
    points: [
      [113.24, 23.16],
      [113.3, 23.152],
      [113.36, 23.142],
      [113.42, 23.126],
      [113.5, 23.118],
      [113.58, 23.108],
      [113.66, 23.09],
      [113.74, 23.07],
    ],
  },
  {
    name: '南沙港快速路',
    city: '广东省广州市',
    points: [
      [113.34, 23.08],
      [113.365, 23.02],
      [113.4, 22.95],
      [113.45, 22.88],
      [113.52, 22.8],
      [113.575, 22.72],
      [113.63, 22.66],
      [113.68, 22.62],
    ],
  },
  {
    name: '绕城高速',
    city: '浙江省杭州市',
    closed: true,
    points: [
      [120.16, 30.4],
      [120.25, 30.39],
      [120.34, 30.35],
      [120.38, 30.28],
      [120.35, 30.2],
      [120.26, 30.15],
      [120.15, 30.14],
      [120.06, 30.17],
      [120.02, 30.25],
      [120.04, 30.33],
      [120.09, 30.38],
    ],
  },
  {
    name: '沪昆高速',
    city: '浙江省嘉兴市',
    points: [
      [120.34, 30.35],
      [120.45, 30.42],
      [120.55, 30.5],
      [120.68, 30.6],
      [120.78, 30.68],
      [120.9, 30.78],
      [121.0, 30.84],
    ],
  },
  {
    name: '外环高速',
    city: '上海市',
    closed: true,
    points: [
      [121.47, 31.36],
      [121.54, 31.355],
      [121.6, 31.32],
      [121.63, 31.25],
      [121.61, 31.17],
      [121.54, 31.125],
      [121.46, 31.11],
      [121.37, 31.13],
      [121.335, 31.2],
      [121.35, 31.28],
      [121.4, 31.34],
    ],
  },
  {
    name: '沪芦高速',
    city: '上海市',
    points: [
      [121.6, 31.16],
      [121.64, 31.11],
      [121.7, 31.06],
      [121.77, 31.0],
      [121.85, 30.94],
      [121.92, 30.88],
    ],
  },
];

const KM_PER_DEGREE = 111.32;
/**
 * Curve points for each stretch between two corners: an open road with 8 corners gets 7 * 12 + 1 =
 * 85 points.
 */
const STEPS = 12;

/**
 * Treats the earth as flat, which is close enough over short distances. A degree of longitude
 * shrinks with the cosine of the latitude: at 30° it is about 96 km.
 */
const kilometres = ([x1, y1]: Point, [x2, y2]: Point) =>
  Math.hypot((x2 - x1) * Math.cos((y1 * Math.PI) / 180), y2 - y1) * KM_PER_DEGREE;

/** Where a curve from b to c is that comes from a and goes on to d. */
const between = (a: number, b: number, c: number, d: number, t: number) =>
  0.5 * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t ** 2 + (3 * b - a - 3 * c + d) * t ** 3);

/** A curve through all points (Catmull-Rom), so that a road bends instead of breaking. */
export function smooth(points: Point[], closed = false): Point[] {
  const last = points.length - 1;
  // A ring wraps around, and adding the length first keeps index -1 from staying negative. On an
  // open road the end points serve as their own neighbours.
  const at = (index: number): Point =>
    closed ? points[(index + points.length) % points.length] : points[Math.min(Math.max(index, 0), last)];
  const curve: Point[] = [];
  for (let index = 0; index < (closed ? points.length : last); index++) {
    const [a, b, c, d] = [at(index - 1), at(index), at(index + 1), at(index + 2)];
    for (let step = 0; step < STEPS; step++) {
      // Stops at 11/12, since t = 1 is the first point of the next stretch and would be there
      // twice.
      const t = step / STEPS;
      curve.push([between(a[0], b[0], c[0], d[0], t), between(a[1], b[1], c[1], d[1], t)]);
    }
  }
  return [...curve, closed ? points[0] : points[last]];
}

/**
 * The order of the courses matters: plans pick a road by the truck's index, so inserting or moving
 * one sends trucks elsewhere.
 */
export const roads: Road[] = courses.map(({ name, city, closed, points: corners }) => {
  const points = smooth(corners, closed);
  let length = 0;
  const marks = points.map((point, index) => (length += index ? kilometres(points[index - 1], point) : 0));
  return { name, city, points, marks, length, isRing: !!closed };
});

/** Where a road is after so many kilometres, and its heading there (0 north, 90 east). */
export function placeOn({ points, marks }: Road, distance: number) {
  let low = 0;
  // The last point but one, so that there is always a point after low.
  let high = marks.length - 2;
  while (low < high) {
    // Rounded up, or the loop would never end: with low 3 and high 4, rounding down gives 3 again
    // and low stays put.
    const middle = (low + high + 1) >> 1;
    if (marks[middle] <= distance) low = middle;
    else high = middle - 1;
  }
  const [from, to] = [points[low], points[low + 1]];
  // Before the start or past the end, the place is the end point itself, on a ring too. The 1
  // avoids dividing by zero where two points coincide.
  const share = Math.min(Math.max((distance - marks[low]) / (marks[low + 1] - marks[low] || 1), 0), 1);
  // Scaled to the same unit as the step north; otherwise headings would lean towards east and
  // west.
  const east = (to[0] - from[0]) * Math.cos((from[1] * Math.PI) / 180);
  return {
    longitude: from[0] + (to[0] - from[0]) * share,
    latitude: from[1] + (to[1] - from[1]) * share,
    heading: ((Math.atan2(east, to[1] - from[1]) * 180) / Math.PI + 360) % 360,
  };
}

/** The address of a place on or near one of the roads. */
export const addressOn = (road: Road, distance: number) =>
  `${road.city}${road.name}${Math.floor(distance)}公里处`;

/** The address of any position: the nearest road's, whatever the distance to it. */
export function addressAt(longitude: number, latitude: number) {
  let nearest = { road: roads[0], mark: 0, distance: Infinity };
  for (const road of roads) {
    road.points.forEach((point, index) => {
      const distance = kilometres(point, [longitude, latitude]);
      // Measured to the curve points, not to the lines between them. On a tie the earlier road
      // wins, as where a motorway begins on a corner of a ring.
      if (distance < nearest.distance) nearest = { road, mark: road.marks[index], distance };
    });
  }
  return addressOn(nearest.road, nearest.mark);
}
