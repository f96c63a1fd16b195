/*
 * Checks resting offsets and the choice of edge by plain numbers, without rendering.
 */
import { floatGeometry, sideAt, type FloatPosition } from './geometry';

const phone = { window: { width: 375, height: 812 }, topInset: 40, itemHeight: 60, buttonWidth: 60 };
const at = (position: FloatPosition) => floatGeometry({ ...phone, position });

// The room across is 375 - 60 = 315; upwards it is 812 - 60 - 60 - 40 = 652.
it.each<[FloatPosition, object]>([
  ['bottomLeft', { dock: { left: 0, right: 315 }, tuck: { left: -20, right: 335 }, minY: -652, maxY: 0 }],
  ['bottomRight', { dock: { left: -315, right: 0 }, tuck: { left: -335, right: 20 }, minY: -652, maxY: 0 }],
  ['topLeft', { dock: { left: 0, right: 315 }, minY: -40, maxY: 606 }],
])('%s docks flush, tucks a third away and stays between the bars', (position, expected) => {
  expect(at(position)).toMatchObject(expected);
});

// The middle is 157.5 - 16 = 141.5, or 157.5 - 315 = -157.5; the middle itself counts as right.
it.each<[FloatPosition, number, string]>([
  ['bottomLeft', 141, 'left'],
  ['bottomLeft', 141.5, 'right'],
  ['bottomRight', -157.5, 'right'],
  ['bottomRight', -158, 'left'],
])('%s let go at %d belongs to the %s edge', (position, x, side) => {
  expect(sideAt(at(position), x)).toBe(side);
});
