import { countDepartments, idsUnder, pathTo } from './departments';

const tree = [
  { id: 1, label: '集团', children: [{ id: 2, label: '一队', children: [{ id: 3, label: '一组' }] }] },
  { id: 4, label: '二队' },
];

test('a department counts its own and everything below it', () => {
  const counted = countDepartments(
    tree,
    new Map([
      ['1', 5],
      ['3', 2],
    ]),
  );
  expect(counted[0]).toMatchObject({ count: 7, children: [{ count: 2, children: [{ count: 2 }] }] });
  expect(counted[1]).toMatchObject({ count: 0, children: [] });
});

test('a department is found with its way from the top, and brings everything below it', () => {
  expect(pathTo(tree, 3)?.map(({ label }) => label)).toEqual(['集团', '一队', '一组']);
  expect(pathTo(tree, '3')).toEqual(pathTo(tree, 3));
  expect(pathTo(tree, 9)).toBeUndefined();
  expect(idsUnder(tree[0])).toEqual([1, 2, 3]);
});
