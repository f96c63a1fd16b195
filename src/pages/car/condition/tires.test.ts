import { tirePressModel } from '@/store/models/tirePressModel';
import { isTirePressNormal, markedPicture, tiresOf } from './tires';

test.each([
  [2.49, false],
  [2.5, true],
  [3.5, true],
  [3.51, false],
  [0, false],
  [undefined, false],
])('%s bar is normal: %s', (press, isNormal) => expect(isTirePressNormal(press)).toBe(isNormal));

test.each([
  ['tire_press/icon_6x4.png', 'tire_press/icon_l_6x4.png'],
  ['truck.png', 'l_truck.png'],
])('%s is marked in %s', (path, marked) => expect(markedPicture(path)).toBe(marked));

test('each layout shows its wheels, those without a pressure too', () => {
  const ten = tirePressModel.getState().mockTirePress.data;
  const countOf = (type: number, data = ten) => tiresOf({ type, data }).length;
  expect([0, 1, 2, 3, 4, 5, 9].map((type) => countOf(type))).toEqual([6, 10, 10, 10, 0, 0, 0]);
  expect(countOf(2, [])).toBe(0);
  const [first, second] = tiresOf({ type: 0, data: [3] });
  expect([first.press, second.press]).toEqual([3, undefined]);
  // The second front axle of an 8x2, where a 6x4 has the left wheels of its second axle.
  expect(tiresOf({ type: 3, data: ten })[2]).toMatchObject({ marker: [164, 126.5], label: [238, 22] });
});
