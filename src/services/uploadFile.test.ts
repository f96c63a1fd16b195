import { settings } from '@/platform/settings';
import { fakeCloud } from '@/testing/fakeCloud';
import { uploadFile } from './uploadFile';

jest.mock('@/platform/settings', () => {
  const given = jest.requireActual('@/platform/settings');
  const storage = { endpoint: 'storage.test', bucket: 'app' };
  return { ...given, settings: { ...given.settings, staticHost: 'https://files.test', storage } };
});
let mockFiles: string[];
let mockUpload: () => Promise<void>;
jest.mock('@/platform/objectStorage', () => ({
  objectStorage: {
    initWithSecurityToken() {},
    moveForUpload: async () => (mockFiles = ['/cache/random.jpg'])[0],
    removeFile: async (gone: string) => void (mockFiles = mockFiles.filter((file) => file !== gone)),
    upload: () => mockUpload(),
  },
}));

beforeEach(() => {
  mockFiles = ['/card.jpg'];
  const data = { securityToken: 's', access: 'a', secret: 'b' };
  fakeCloud({ 'GET /app/app-foundation/v1.0/obs/token': { code: 200, msg: '', data } });
});

test('a picked picture is gone afterwards, also when the upload has failed', async () => {
  mockUpload = async () => {};
  expect(await uploadFile('/card.jpg', 'cards/')).toMatch(/^https:\/\/files\.test\/cards\//);
  expect(mockFiles).toEqual([]);
  mockUpload = () => Promise.reject(new Error('断开'));
  await expect(uploadFile('/card.jpg', 'cards/')).rejects.toThrow('断开');
  expect(mockFiles).toEqual([]);
});

test('without a storage service it goes nowhere, and is gone as well', async () => {
  settings.storage.bucket = '';
  await expect(uploadFile('/card.jpg', 'cards/')).rejects.toThrow('当前环境无法上传文件');
  expect(mockFiles).toEqual([]);
});
