import type { ActivityInstalment, RankEntry } from '@/api/activity';

const ENERGY_CONTEST = 2;
const ELECTRIC = 1;
const HYDROGEN = 2;
export const RUNNING = 2;

/** The unit and the name of what vehicles are ranked by; the fuel's number may come as text. */
export function valueColumn(type: number | undefined, fuelType: number | string | undefined) {
  if (type !== ENERGY_CONTEST) return { unit: 'km', label: '日均里程' };
  return Number(fuelType ?? ELECTRIC) === ELECTRIC
    ? { unit: 'kWh', label: '百公里电耗' }
    : { unit: 'kg', label: '百公里氢耗' };
}

/** What the vehicles of a group run on: the cloud only names it. */
export const fuelOfGroup = (name?: string) => (!name || name.includes('纯电') ? ELECTRIC : HYDROGEN);

/** Other drivers needn't learn whose truck it is. */
export const maskedPlate = (plate?: string) =>
  !plate ? '--' : plate.length < 4 ? plate : `${plate.slice(0, 2)}**${plate.slice(4)}`;

export const byRank = (entries: RankEntry[]) =>
  [...entries].sort((a, b) => (a.number ?? Infinity) - (b.number ?? Infinity) || 0);

/** The place of the instalment that a ranking opens with. */
export const firstShown = (instalments: ActivityInstalment[]) =>
  Math.max(
    0,
    instalments.findIndex(({ status }) => status === RUNNING),
  );

const digits = ['', '一', '二', '三', '四', '五', '六', '七', '八', '九'];

/** "第一期" for the first; as Chinese counts up to 99. */
export function instalmentName(index: number) {
  const [tens, ones] = [Math.floor((index + 1) / 10), (index + 1) % 10];
  return `第${tens > 1 ? digits[tens] : ''}${tens ? '十' : ''}${digits[ones]}期`;
}
