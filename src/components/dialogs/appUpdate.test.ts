import { checkApk, deletePackages, downloadApk, versionStringCompare } from './appUpdate';

const mockPackage = { exists: true, version: '', installed: jest.fn(async (_path: string) => true) };
const mockDownload = jest.fn();
let mockFolder: string[] = [];
jest.mock('@/platform/appInstall', () => ({
  appInstall: {
    downloadApkFilePath: '/download',
    fileExists: async () => mockPackage.exists,
    getPathVersion: async () => mockPackage.version,
    installApk: (path: string) => mockPackage.installed(path),
    download: (options: object) => mockDownload(options),
    deletePackages: (isOld: (name: string) => boolean) =>
      (mockFolder = mockFolder.filter((name) => !isOld(name))),
  },
}));

beforeEach(() => jest.clearAllMocks());

test.each([
  ['V2.3.1', 'V2.3.1', true],
  ['V2.3.1', 'V2.3.2', false],
  ['V2.3', 'V2.3.0', true],
  ['V2.9.9', 'V2.10.0', false],
  ['V2.10.0', 'V2.9.9', true],
  ['V2.3.1', undefined, true],
])('%s is at least %s: %s', (a, b, expected) => expect(versionStringCompare(a, b)).toBe(expected));

test.each([
  ['2.3.2', true],
  ['2.4', true],
  ['2.3.1', false],
  ['', false],
])('a downloaded package of version "%s" serves for 2.3.2: %s', async (version, expected) => {
  mockPackage.version = version;
  expect(await checkApk('2.3.2')).toBe(expected);
  expect(mockPackage.installed.mock.calls).toEqual(expected ? [['/download/qelvoapp_2.3.2.apk']] : []);
});

test.each([
  ['2.3.2', ['qelvoapp_2.3.2.apk', 'manual.apk']],
  [undefined, ['manual.apk']],
])('with %s on offer the other packages go, and nothing else', (offered, kept) => {
  mockFolder = ['qelvoapp_2.3.1.apk', 'qelvoapp_2.3.2.apk', 'qelvoapp_2.3.20.apk', 'manual.apk'];
  deletePackages(offered);
  expect(mockFolder).toEqual(kept);
});

test('a downloaded package is installed at its end, and only then', async () => {
  mockPackage.version = '';
  const handlers: Record<string, (value?: unknown) => void> = {};
  const task = new Proxy(
    {},
    { get: (_, event: string) => (handler: () => void) => ((handlers[event] = handler), task) },
  );
  mockDownload.mockReturnValue(task);
  const callback = { onStart: jest.fn(), onProgress: jest.fn(), onComplete: jest.fn() };
  await downloadApk({ version: '2.3.2', apkUrl: 'https://host/app', callback });

  const path = '/download/qelvoapp_2.3.2.apk';
  expect(callback.onStart).toHaveBeenCalledWith(path);
  expect(mockDownload).toHaveBeenCalledWith({ id: path, url: 'https://host/app', destination: path });
  handlers.progress(0.42);
  expect(callback.onProgress.mock.calls).toEqual([[0], [0.42]]);
  expect(mockPackage.installed).not.toHaveBeenCalled();
  handlers.done();
  await new Promise(setImmediate);
  expect(callback.onComplete).toHaveBeenCalledTimes(1);
  expect(mockPackage.installed).toHaveBeenCalledWith(path);
});
