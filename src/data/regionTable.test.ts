import { regionTable, type RegionTableEntry } from './regionTable';

const under = (entries: readonly RegionTableEntry[] = [], name: string) => {
  const found = entries.find((entry) => entry.name === name);
  if (!found) throw new Error(`no ${name}`);
  return found;
};
const all = (entries: readonly RegionTableEntry[]): RegionTableEntry[] =>
  entries.flatMap((entry) => [entry, ...all(entry.children ?? [])]);
const city = (province: string, name: string) => under(under(regionTable, province).children, name);

test('holds the whole country, each unit once and beneath its own', () => {
  expect(regionTable).toHaveLength(31);
  const codes = all(regionTable).map(({ code }) => code);
  expect(new Set(codes).size).toBe(codes.length);
  for (const { code, province, city: town = '00', area = '00', children } of all(regionTable)) {
    expect(code).toBe(province + town + area);
    expect(children).not.toEqual([]);
    for (const child of children ?? []) expect(child.code.startsWith(province)).toBe(true);
  }
});

test.each([
  ['北京市', 16, 0],
  ['天津市', 16, 0],
  ['河北省', 11, 201],
  ['山西省', 11, 133],
  ['内蒙古自治区', 12, 117],
])('%s has %i units, and %i beneath them', (name, units, districts) => {
  const { children = [] } = under(regionTable, name);
  expect(children).toHaveLength(units);
  expect(children.flatMap((child) => child.children ?? [])).toHaveLength(districts);
});

test('a town is followed by its districts taken together, then by its zones', () => {
  const names = city('河北省', '石家庄市').children!.map(({ name }) => name);
  expect(names).toHaveLength(25);
  expect(names[0]).toBe('长安区');
  expect(names.slice(21)).toEqual(['新乐市', '市辖区', '石家庄高新技术产业开发区', '石家庄循环化工园区']);
  expect(city('内蒙古自治区', '兴安盟').children![0]).toEqual({
    code: '152201',
    name: '乌兰浩特市',
    province: '15',
    city: '22',
    area: '01',
  });
});

test.each([
  ['湖北省', '仙桃市'],
  ['广东省', '东莞市'],
  ['北京市', '延庆区'],
])('%s, %s is a whole choice', (province, name) => expect(city(province, name).children).toBeUndefined());
