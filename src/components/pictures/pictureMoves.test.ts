import { moved, settled, still } from './pictureMoves';

const size = { width: 400, height: 800 };
const at = (pageX: number, pageY: number) => ({ pageX, pageY });

test('one finger moves the picture, two enlarge it around the point between them', () => {
  expect(moved(still, [at(10, 10)], [at(30, 50)], size)).toEqual({ x: 20, y: 40, scale: 1 });

  // The middle of the fingers is the picture's upper left quarter: it must stay under them.
  const place = moved(still, [at(80, 200), at(120, 200)], [at(60, 200), at(140, 200)], size);
  expect(place).toEqual({ x: 100, y: 200, scale: 2 });
  expect(moved(place, [at(0, 0), at(10, 0)], [at(0, 0), at(90, 0)], size).scale).toBe(4);
});

test('let go, it fills the window again', () => {
  expect(settled({ x: 500, y: -30, scale: 2 }, size)).toEqual({ x: 200, y: -30, scale: 2 });
  expect(settled({ x: 5, y: -30, scale: 0.5 }, size)).toEqual(still);
});
