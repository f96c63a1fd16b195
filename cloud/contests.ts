import { DAY } from './time';
import type { Truck, TruckKind, Trucks } from './vehicles/types';

interface Contest {
  /** How long an instalment lasts; 12 is a multiple of it. */
  months: number;
  titles: string[];
  /** How many instalments before the present one are still shown. */
  past: number;
  /** What trucks are ranked by. */
  valueOf(truck: Truck, did: { km: number; kWh: number; kg: number }, days: number): number;
  leastFirst?: boolean;
}

/** By the activity that they belong to. */
const contests: Record<number, Contest> = {
  1: {
    months: 3,
    titles: ['一季度赛', '二季度赛', '三季度赛', '四季度赛'],
    past: 3,
    valueOf: (_, { km }, days) => km / days,
  },
  2: {
    months: 6,
    titles: ['上半年赛', '下半年赛'],
    past: 2,
    valueOf: ({ fuel }, { km, kWh, kg }) => (100 * (fuel === 'electric' ? kWh : kg)) / km,
    leastFirst: true,
  },
};

/** One that was only moved across the yard would lead or close its list. */
const LEAST_KM = 50;
/** An instalment's id tells its contest and, counted from the year 0, which one it is. */
const ID_STEP = 10000;

function instalment(id: number) {
  const contest = contests[Math.floor(id / ID_STEP)];
  if (!contest) return undefined;
  const { months, titles } = contest;
  const firstMonth = (id % ID_STEP) * months;
  const [year, month] = [Math.floor(firstMonth / 12), firstMonth % 12];
  return {
    id,
    contest,
    title: `${year}${titles[month / months]}`,
    /** Local midnights, epoch ms; the second one no longer belongs to it. */
    from: new Date(year, month).getTime(),
    to: new Date(year, month + months).getTime(),
  };
}

/** The last ones, the present one and the next. */
export function instalmentsOf(activityId: number) {
  const contest = contests[activityId];
  if (!contest) return [];
  const now = new Date();
  const present = Math.floor((now.getFullYear() * 12 + now.getMonth()) / contest.months);
  const first = activityId * ID_STEP + present - contest.past;
  return Array.from({ length: contest.past + 2 }, (_, index) => instalment(first + index)!);
}

/** One list of an instalment: the trucks of a fuel and kind that have driven in it, best first. */
export function rank(trucks: Trucks, id: number, fuel: Truck['fuel'], kind: TruckKind) {
  const found = instalment(id);
  if (!found) return [];
  const { contest, from } = found;
  const until = Math.min(found.to, Date.now());
  const days = Math.max(1, (until - from) / DAY);
  return trucks
    .all()
    .filter((truck) => truck.fuel === fuel && truck.kind === kind)
    .map((truck) => ({ truck, did: trucks.history.between(truck.vin, from, until) }))
    .filter(({ did }) => did.km >= LEAST_KM)
    .map(({ truck, did }) => ({ truck, km: did.km, value: contest.valueOf(truck, did, days) }))
    .sort((a, b) => (contest.leastFirst ? a.value - b.value : b.value - a.value))
    .map((entry, index) => ({ ...entry, rank: index + 1 }));
}
