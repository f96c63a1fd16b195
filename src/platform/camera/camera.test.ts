/*
 * Checks which source files the native camera deletes after redrawing a picked picture as a JPEG:
 * file: addresses, but not content: ones. Picker, manipulator and file system are mocked, and each
 * delete lands in a list.
 */
import { camera } from '.';

/**
 * Jest lifts the mock calls to the top and lets their factories use outer variables only if the
 * names begin with "mock".
 */
let mockPicked: { uri: string; mimeType?: string };
let mockDeleted: string[];
jest.mock('expo-image-picker', () => ({
  launchImageLibraryAsync: async () => ({ assets: [{ width: 0, height: 0, ...mockPicked }] }),
}));
jest.mock('expo-image-manipulator', () => {
  const saveAsync = async () => ({ uri: 'file:///cache/drawn.jpg', base64: 'AA==' });
  return {
    SaveFormat: {},
    ImageManipulator: { manipulate: () => ({ renderAsync: async () => ({ saveAsync }) }) },
  };
});
jest.mock('expo-file-system', () => ({
  File: jest.fn((uri: string) => ({ size: 1, delete: () => mockDeleted.push(uri) })),
}));

test.each([
  ["the picker's copy goes", { uri: 'file:///cache/1.png', mimeType: 'image/png' }, ['file:///cache/1.png']],
  ["the user's own file stays", { uri: 'content://documents/document/image%3A56' }, []],
])('once a picture has become a JPEG, %s', async (_, picked, deleted) => {
  mockPicked = picked;
  mockDeleted = [];
  expect(await camera.pickPicture()).toMatchObject({ picture: { path: 'file:///cache/drawn.jpg' } });
  expect(mockDeleted).toEqual(deleted);
});
