/*
 * Pins down the pure rules of the ranking page by their edge cases: missing plates, fuels given as
 * text, unnamed groups, round tens and rows without a rank.
 */
import { byRank, firstShown, fuelOfGroup, instalmentName, maskedPlate, valueColumn } from './rankingRules';

// Four characters are the shortest plate to be masked: both after the second are replaced and
// nothing follows the stars.
test.each([
  [undefined, '--'],
  ['', '--'],
  ['川A1', '川A1'],
  ['川A12', '川A**'],
  ['粤B12345D', '粤B**345D'],
])('%p is shown as %s', (plate, shown) => expect(maskedPlate(plate)).toBe(shown));

test.each([
  [2, 1, 'kWh', '百公里电耗'],
  [2, undefined, 'kWh', '百公里电耗'],
  [2, '2', 'kg', '百公里氢耗'],
  [1, 2, 'km', '日均里程'],
  [undefined, 1, 'km', '日均里程'],
])('contest %p of fuel %p counts %s', (type, fuelType, unit, label) =>
  expect(valueColumn(type, fuelType)).toEqual({ unit, label }),
);

test('a group runs on what its name says', () =>
  expect(['纯电动牵引车', '氢燃料牵引车', '', undefined].map(fuelOfGroup)).toEqual([1, 2, 1, 1]));

// Index 19 is the twentieth: two tens and no ones, so no digit follows 十.
test('instalments are counted in Chinese past the tenth', () =>
  expect([0, 9, 10, 19, 20, 41].map(instalmentName)).toEqual([
    '第一期',
    '第十期',
    '第十一期',
    '第二十期',
    '第二十一期',
    '第四十二期',
  ]));

// With nothing running, findIndex gives -1, which is raised to 0.
test('rows stand by rank, those without one last; the first running instalment opens', () => {
  const ranks = byRank([{ number: 3 }, {}, { number: 1 }]).map(({ number }) => number);
  expect(ranks).toEqual([1, 3, undefined]);
  expect(firstShown([{ status: 3 }, { status: 2 }, { status: 2 }])).toBe(1);
  expect(firstShown([{ status: 3 }])).toBe(0);
});
