import type { TirePress } from '@/store/models/tirePressModel';

type Spot = [top: number, left: number];
interface Wheel {
  marker: Spot;
  label: Spot;
}

const wheel = (marker: Spot, label: Spot): Wheel => ({ marker, label });
const LEFT = 22;
const RIGHT = 290;

const front = [wheel([106, 123.5], [68, LEFT]), wheel([106, 224], [68, RIGHT])];
const rear = [
  wheel([294, 212.5], [165, RIGHT]),
  wheel([294, 229], [238, RIGHT]),
  wheel([362, 119], [316, LEFT]),
  wheel([362, 136], [446, LEFT]),
  wheel([362, 212.5], [446, RIGHT]),
  wheel([362, 229], [316, RIGHT]),
];
const sixByFour = [...front, wheel([294, 119], [238, LEFT]), wheel([294, 136], [165, LEFT]), ...rear];

/** Where the tyres are in a truck's top view, in the order in which their pressures come. */
const wheels: Record<number, Wheel[]> = {
  0: [
    ...front,
    wheel([368, 119], [318, LEFT]),
    wheel([368, 136], [448, LEFT]),
    wheel([368, 212.5], [448, RIGHT]),
    wheel([368, 229], [318, RIGHT]),
  ],
  1: sixByFour,
  2: sixByFour,
  3: [
    wheel([64, 126.5], [68, LEFT]),
    wheel([64, 228], [68, RIGHT]),
    wheel([164, 126.5], [238, LEFT]),
    wheel([164, 228], [165, LEFT]),
    ...rear,
  ],
};

/** Trucks with four axles of which more than one is driven show no pressures. */
const PLAIN_LAYOUTS = [4, 5];
export const hasPlainView = (type: number) => PLAIN_LAYOUTS.includes(type);

export const isTirePressNormal = (press?: number) => !!press && press >= 2.5 && press <= 3.5;

/** The tyres with their pressures; none while the truck has not reported any. */
export const tiresOf = ({ type, data }: Pick<TirePress, 'type' | 'data'>) =>
  data.length ? (wheels[type] ?? []).map((spots, index) => ({ ...spots, press: data[index] })) : [];

/** The same picture with lines from the tyres to their figures: "icon_6x4.png" has "icon_l_6x4.png" beside it. */
export const markedPicture = (path: string) => path.replace(/[^_]*$/, (last) => `l_${last}`);
