import { distanceText, noFigures, todayFigures } from './truckFigures';

test('a truck that has reported hydrogen runs on it, and what is missing leaves the last figure', () => {
  const electric = todayFigures(noFigures, { todayElectricity: 120.5, todayMileage: 80 });
  expect(electric).toEqual({ energy: 120.5, unit: 'kWh', mileage: 80 });
  expect(todayFigures(electric, {})).toBe(electric);
  const hydrogen = todayFigures(electric, { todayHydrogen: 8.2 });
  expect(hydrogen).toEqual({ energy: 8.2, unit: 'kg', mileage: 80 });
  expect(todayFigures(hydrogen, { todayElectricity: 130 })).toBe(hydrogen);
});

const phone = { longitude: 104.0648, latitude: 30.6586 };
test.each([
  [{ longitude: 104.0777, latitude: 30.6586 }, phone, '1.2 km'],
  [{ longitude: 0, latitude: 30.6586 }, phone, '--'],
  [undefined, phone, '--'],
  [phone, {}, '--'],
])('from %o to %o it is %s', (truck, from, text) => expect(distanceText(truck, from)).toBe(text));
