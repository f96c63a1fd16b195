import { placeOf, typeTitles } from './catalogue';
import { mosaicOf } from './mosaic';

test.each([
  [0, ''],
  [1, 'one 1'],
  [4, 'one 1, three 2-4'],
  [5, 'two 1-2, three 3-5'],
  [7, 'two 1-2, one 3, three 4-6, one 7'],
  [9, 'two 1-2, one 3, three 4-6, two 7-8, one 9'],
])('%i pictures: %s', (count, expected) => {
  const rows = mosaicOf(Array.from({ length: count }, (_, index) => String(index + 1)));
  const texts = rows.map(({ kind, pictures }) => {
    const [first, last] = [pictures[0], pictures.at(-1)];
    return `${kind.replace('Image', '')} ${first === last ? first : `${first}-${last}`}`;
  });
  expect(texts.join(', ')).toBe(expected);
});

test('a type is found by its id, as a number or a text', () => {
  const catalogue = [
    { vehicleTypeName: '牵引车', vehicleTypes: [] },
    {
      vehicleTypeName: '澹枫',
      vehicleTypes: [
        { vehicleTypeId: '11', name: 'H1', content: '长途旗舰', detailUrlList: [], attributes: [] },
        { vehicleTypeId: '12', detailUrlList: [], attributes: [] },
      ],
    },
  ];
  expect(placeOf(catalogue, 12)).toEqual({ series: 1, type: 1 });
  expect(placeOf(catalogue, 13)).toEqual({ series: 0, type: 0 });
  expect(placeOf([], undefined)).toEqual({ series: 0, type: 0 });
  expect(typeTitles(catalogue[1])).toEqual(['长途旗舰', '']);
});
