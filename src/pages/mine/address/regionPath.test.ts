/*
 * Runs the path functions against the real region table, so renaming or reordering its units can
 * break these rows.
 */
import { regionTable, type RegionTableEntry } from '@/data/regionTable';
import { choiceOf, withActive, withEntry, type RegionChoice } from './regionPath';

const read = ({ path, active, level }: RegionChoice) => [
  path.map(({ name }) => name).join(),
  active,
  level[0].name,
];
/**
 * The cast hides a miss: a name that isn't on offer makes `withEntry` throw.
 */
const offered = ({ level }: RegionChoice, name: string) =>
  level.find((entry) => entry.name === name) as RegionTableEntry;

test.each([
  ['', '', 0, '北京市'],
  ['河北省 石家庄市 长安区', '河北省,石家庄市,长安区', 2, '长安区'],
  ['河北省 石家庄市', '河北省,石家庄市', 1, '长安区'],
  ['北京市 东城区', '北京市,东城区', 1, '东城区'],
  ['河北省 不存在', '河北省', 0, '石家庄市'],
  ['广东省 东莞市', '广东省,东莞市', 1, '广州市'],
])('opens "%s" with %s', (text, path, active, first) => {
  expect(read(choiceOf(text.split(' '), regionTable))).toEqual([path, active, first]);
});

// A number presses the chip at that place, a name presses an entry. In the fourth row, 1 offers
// the cities of 河北省 again, and 唐山市 then replaces both 石家庄市 and 长安区.
test.each([
  ['', ['北京市', '东城区', '西城区'], '北京市,西城区'],
  ['', ['河北省', '石家庄市', '长安区', '桥西区'], '河北省,石家庄市,桥西区'],
  ['', ['广东省', '东莞市', '广州市'], '广东省,广州市'],
  ['河北省 石家庄市 长安区', [1, '唐山市'], '河北省,唐山市'],
  ['河北省 石家庄市 长安区', [0, '广东省'], '广东省'],
])('from "%s" the presses %j lead to %s', (text, presses, path) => {
  const end = presses.reduce<RegionChoice>(
    (choice, press) =>
      typeof press === 'number'
        ? withActive(choice, press, regionTable)
        : withEntry(choice, offered(choice, press)),
    choiceOf(text.split(' '), regionTable),
  );
  expect(read(end)[0]).toBe(path);
});
