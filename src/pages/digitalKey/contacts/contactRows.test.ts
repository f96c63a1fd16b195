import { entriesOf, letterAt, rowsOf } from './contactRows';
import { getPinyinInitial } from './pinyin';

const person = (name: string, ...phones: string[]) => ({ name, phones, hasThumbnail: false });
const MOBILE = '138 0000 0001';

const people = [
  person('赵敏', '+86 139-0000-0021'),
  person('安娜', MOBILE),
  person('andy 周', MOBILE),
  person('李四', MOBILE),
  person('刘备', MOBILE),
  person('李白', MOBILE),
  person('119 火警', MOBILE),
  person('', MOBILE),
  person('办公室', '028-8555', MOBILE),
  person('没有号码的人'),
];

const readable = (search?: string) =>
  rowsOf(entriesOf(people, getPinyinInitial), search).map(
    ({ letter, entry }) => entry?.displayName ?? letter,
  );

test('names stand as in a telephone book, and those without a mobile number are left out', () => {
  expect(readable()).toEqual([
    ...['A', '安娜', 'andy 周'],
    ...['L', '李白', '李四', '刘备'],
    ...['Z', '赵敏'],
    ...['#', '119 火警', '未知'],
  ]);
});

test.each([
  [' ANDY ', ['A', 'andy 周']],
  ['1390000', ['Z', '赵敏']],
  ['139 0000', []],
])('the search "%s" finds %j', (search, found) => expect(readable(search)).toEqual(found));

test.each([
  [0, 'A'],
  [9.9, 'A'],
  [10, 'B'],
  [269, '#'],
  [400, '#'],
  [-5, 'A'],
])('a finger at %i of 270 is on %s', (y, letter) => expect(letterAt(y, 270)).toBe(letter));
