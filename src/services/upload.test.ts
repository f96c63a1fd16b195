import { objectNameOf } from './upload';

jest.mock('@/platform/objectStorage', () => ({}));

test('object names come from the path’s digest, in a folder of its first two digits', () => {
  const digest = 'ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad';
  expect(objectNameOf('abc', 'feedback/')).toBe(`feedback/ba/${digest}.abc`);
  expect(objectNameOf('/cache/照片.JPG')).toMatch(/^([0-9a-f]{2})\/\1[0-9a-f]{62}\.jpg$/);
});
