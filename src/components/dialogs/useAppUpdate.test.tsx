/*
 * Runs the update hook in a small rendered screen, with the cloud's reply, this app's version and
 * the installer replaced by mocks. `check()` mounts the hook beside a portal host, awaits its
 * answer and leaves the dialog on screen to be read and pressed. Downloads are fake tasks that
 * report progress, success or failure only when a test tells them to. The hook asks for both
 * during `check()`, so a test has to set the reply and any earlier download before calling it.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { DownloadTask } from '@/platform/appInstall/types';
import { PortalHost } from './Portal';
import { useAppUpdate } from './useAppUpdate';

/**
 * Jest lifts `jest.mock` above the imports and lets its factory use an outer variable only when
 * the name begins with `mock`.
 */
const mockReply = jest.fn();
jest.mock('@/api/appVersion', () => ({
  ...jest.requireActual('@/api/appVersion'),
  // The arrow reads `mockReply` at call time; handing it over directly would read it while the
  // imports load, before it is assigned.
  reqAppVersion: () => mockReply(),
}));
jest.mock('@/platform/device', () => ({ device: { version: '2.15.0' } }));
jest.mock('@/platform/appInstall', () => ({
  appInstall: {
    downloadApkFilePath: '/downloads',
    fileExists: jest.fn(async () => false),
    installApk: jest.fn(async () => true),
    getPathVersion: jest.fn(async () => ''),
    deletePackages: jest.fn(),
    download: jest.fn(),
    checkForExistingDownloads: jest.fn(async () => []),
    notification: {
      initNotification: jest.fn(),
      setDownloadProgress: jest.fn(),
      setDownloadNotificationCanClose: jest.fn(),
    },
  },
}));
const { appInstall } = jest.requireMock('@/platform/appInstall');

/** A download whose progress, end and failure the test decides. */
function fakeTask(fields: Partial<DownloadTask> = {}) {
  const handlers: Record<string, (value?: any) => void> = {};
  const task = {
    id: '/downloads/qelvoapp_9.1.0.apk',
    url: 'http://x/app.apk',
    state: 'PAUSED',
    bytesWritten: 42,
    totalBytes: 100,
  };
  // Each registration stores its handler and returns the whole task, so the hook's chain
  // `progress().done().error().resume()` works.
  const on = (name: string) => (handler: () => void) => ((handlers[name] = handler), whole);
  const whole: any = { ...task, ...fields, resume: jest.fn() };
  for (const name of ['progress', 'done', 'error']) whole[name] = on(name);
  return {
    task: whole as DownloadTask,
    // `act` applies the state changes a handler causes before the test looks at the screen. It
    // throws if the hook has not registered that handler.
    tell: (name: string, value?: unknown) => act(() => handlers[name](value)),
  };
}

async function check() {
  let update!: ReturnType<typeof useAppUpdate>;
  const Owner = () => {
    update = useAppUpdate();
    return update.dialog;
  };
  render(
    <>
      <Owner />
      <PortalHost />
    </>,
  );
  let found: string | undefined;
  // The answer leaves through `found`, because the callback given to `act` should resolve to
  // nothing.
  await act(async () => void (found = await update.check()));
  return found;
}

const offer = (version: string) => async () => ({
  code: 200,
  data: [{ version, url: 'http://x/app.apk', forcedUpdate: false, updateDescription: '' }],
});

// A value given with `mockResolvedValue` outlives its test, so the list of earlier downloads is
// emptied again each time.
beforeEach(() => {
  jest.useFakeTimers();
  appInstall.deletePackages.mockClear();
  appInstall.checkForExistingDownloads.mockResolvedValue([]);
});

// 2.9.9 has to count as older than 2.15.0: parts compare as numbers, where plain text order would
// put 9 after 15.
it.each([
  ['the same version', 'newest', offer('V2.15.0')],
  ['an older one', 'newest', offer('V2.9.9')],
  ['no version', 'newest', async () => ({ code: 200, data: [] })],
  ['a refusal', 'unanswered', async () => ({ code: 500, data: null })],
  ['no answer', 'unanswered', () => Promise.reject(new Error('no network'))],
])('offers nothing for %s, and calls it %s', async (_, answer, reply) => {
  mockReply.mockImplementation(reply);
  expect(await check()).toBe(answer);
  expect(screen.queryByText('发现新版本')).toBeNull();
  // As long as nobody says so, the one that waits for its installation may still be the newest.
  expect(appInstall.deletePackages).toHaveBeenCalledTimes(answer === 'newest' ? 1 : 0);
});

it('shows the progress of a download, and can be tried again after a failure', async () => {
  mockReply.mockImplementation(offer('V9.1.0'));
  const { task, tell } = fakeTask();
  appInstall.download.mockReturnValue(task);
  expect(await check()).toBe('newer');
  await act(async () => fireEvent.press(screen.getByText('立即下载')));
  // 0.426 becomes 42.6 and rounds to 43.
  tell('progress', 0.426);
  expect(screen.getByText('正在下载：43%')).toBeTruthy();
  tell('error', new Error('连接中断'));
  expect(screen.getByText('立即下载')).toBeTruthy();
});

it('takes up the download of an earlier run where it stood, and installs it', async () => {
  // The cloud stays silent, so the dialog can only come from the task itself: 42 of 100 bytes
  // gives 42%.
  mockReply.mockRejectedValue(new Error('no network'));
  const { task, tell } = fakeTask();
  appInstall.checkForExistingDownloads.mockResolvedValue([task]);
  appInstall.fileExists.mockResolvedValue(true);
  expect(await check()).toBe('unanswered');
  expect(screen.getByText('正在下载：42%')).toBeTruthy();
  expect(task.resume).toHaveBeenCalled();
  expect(appInstall.deletePackages).not.toHaveBeenCalled();
  tell('done');
  // Lets the promises started by `done` settle before the installer is checked.
  await act(async () => {});
  expect(appInstall.installApk).toHaveBeenCalledWith(task.id);
});

it('lets a taken-up download that breaks off be started again without the cloud', async () => {
  mockReply.mockRejectedValue(new Error('no network'));
  const { task, tell } = fakeTask();
  appInstall.checkForExistingDownloads.mockResolvedValue([task]);
  appInstall.fileExists.mockResolvedValue(false);
  appInstall.download.mockReturnValue(task);
  await check();
  // The version is taken from the package's file name, as no offer has arrived.
  expect(screen.getByText('V9.1.0')).toBeTruthy();
  tell('error', new Error('下载中断'));
  await act(async () => fireEvent.press(screen.getByText('立即下载')));
  expect(appInstall.download).toHaveBeenLastCalledWith({ id: task.id, url: task.url, destination: task.id });
});
