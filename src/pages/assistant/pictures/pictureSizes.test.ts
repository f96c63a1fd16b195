/*
 * Checks where a picture's size comes from, and how the store measures, announces and forgets
 * sizes, with a fake `measure` and fake timers.
 */
import { createPictureSizes, parseImageDimensions, type Size } from './pictureSizes';

// With a cap of 160, w_320,h_240 is halved to 160 by 120. Only the width is capped: a height of
// 900 stays.
test.each<[string, string, Size | undefined, Size]>([
  ['by its address', 'a?w_320,h_240', undefined, { width: 160, height: 120 }],
  ['unknown', 'a.png', undefined, { width: 0, height: 0 }],
  ['measured, as wide as the cap', 'a.png', { width: 160, height: 160 }, { width: 160, height: 160 }],
  ['tall', 'a?w_320,h_240', { width: 100, height: 900 }, { width: 100, height: 900 }],
  ['measured as nothing', 'a?w_80,h_60', { width: 0, height: 5 }, { width: 80, height: 60 }],
])('the size of a picture: %s', (_, address, measured, size) =>
  expect(parseImageDimensions(address, 160, measured)).toEqual(size),
);

test('pictures are measured once, drawn anew together, tried again after a failure, and forgotten at last', async () => {
  jest.useFakeTimers();
  const measure = jest.fn(async (address: string) => {
    if (address === 'broken') throw new Error('404');
    return { width: 10, height: 10 };
  });
  const sizes = createPictureSizes(measure);
  const redrawn = jest.fn();
  sizes.redraw.on(redrawn);
  const end = sizes.trim();

  // The second 'a' finds the first one's entry, so three calls remain; each success restarts the
  // redraw timer, which gives one redraw.
  await Promise.all(['a', 'a', 'b', 'broken'].map(sizes.prepare));
  await jest.advanceTimersByTimeAsync(100);
  expect([measure.mock.calls.length, redrawn.mock.calls.length]).toEqual([3, 1]);
  expect([sizes.of('a').width, sizes.of('broken').width]).toEqual([10, 0]);
  // A failure removes the entry, so the address is measured again.
  await sizes.prepare('broken');
  expect(measure).toHaveBeenCalledTimes(4);

  // With 'a' and 'b' there are now 102 entries; trimming keeps the newest 100, so those two go.
  await Promise.all(Array.from({ length: 100 }, (_, index) => sizes.prepare(`c${index}`)));
  await jest.advanceTimersByTimeAsync(300000);
  expect(['a', 'b', 'c0', 'c99'].map((address) => sizes.of(address).width)).toEqual([0, 0, 10, 10]);
  end();
  jest.useRealTimers();
});
