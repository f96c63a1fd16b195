/*
 * Checks one point inside the Chinese bounds, which must shift, and one outside, which must come
 * back unchanged.
 */
import { toChineseMap } from './chineseMap';

test('a satellite position is moved as Chinese maps draw it, abroad it stays', () => {
  // Four digits allow 0.00005 degrees, about 5 m.
  const square = toChineseMap(39.90734, 116.39089);
  expect(square.latitude).toBeCloseTo(39.90874, 4);
  expect(square.longitude).toBeCloseTo(116.39713, 4);
  expect(toChineseMap(48.85, 2.35)).toEqual({ latitude: 48.85, longitude: 2.35 });
});
