import { createTrucks } from '../cloud/vehicles';

/** Prints the median time in ms that summing up a year of 5,000 trucks takes, with each truck's own part in it. */
const RUNS = 9;
const [from, to] = ['2025-01-01', '2026-01-01'].map((day) => Date.parse(`${day}T00:00:00`));
const { history, all } = createTrucks({ count: 5000 });
const vins = all().map(({ vin }) => vin);

const times = Array.from({ length: RUNS }, () => {
  const start = performance.now();
  const trucks = vins.map((vin) => ({
    days: history.daysDriven(vin, from, to),
    ...history.between(vin, from, to),
  }));
  const { km } = history.between(vins, from, to);
  const time = performance.now() - start;
  const sum = trucks.reduce((total, truck) => total + truck.km, 0);
  if (!(Math.abs(sum - km) < 1)) throw new Error('The trucks do not add up to the fleet');
  return time;
}).sort((a, b) => a - b);
console.log(times[Math.floor(RUNS / 2)].toFixed(2));
