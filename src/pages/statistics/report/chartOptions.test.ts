import { bandColor, ringOption, sharesOf } from './chartOptions';

const bands = (...values: number[]) => values.map((value, index) => ({ label: `${index}`, value }));

test.each([
  [
    [1, 1, 1, 1],
    [25, 25, 25, 25],
  ],
  [
    [1, 2],
    [33, 67],
  ],
  [
    [0, 0],
    [0, 0],
  ],
])('shares of %j', (values, shares) => expect(sharesOf(bands(...values))).toEqual(shares));

test('bands without any driving draw no parts', () => {
  const drawn = (option: any) => option.series[0].data.length;
  expect(drawn(ringOption(bands(0, 0)))).toBe(0);
  expect(drawn(ringOption(bands(0, 3)))).toBe(2);
});

test('after the twelfth band the colours begin anew', () => expect(bandColor(13)).toBe(bandColor(1)));
