/*
 * Drives createDownloads with a fake transfer whose file outlives every call, so that a second
 * createDownloads stands for the app started again. The fake notes the byte position of each start
 * and leaves it to the test to report bytes, finish or fail. Besides that file only AsyncStorage
 * links one run to the next, which is why it is cleared before each test.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { createDownloads, DownloadRefused, isWhole, type Transfer } from './downloads';

const options = { id: '/download/a.apk', url: 'https://host/a.apk', destination: '/download/a.apk' };
/**
 * A real setImmediate fires after the queued promise steps, so one wait carries a task through its
 * storage calls up to the transfer. That is why the fake timers below leave it alone.
 */
const settle = () => new Promise(setImmediate);

/** A phone whose file outlives the runs of the app; each run has downloads of its own. */
function phone() {
  const file = { bytes: 0, startedAt: [] as number[] };
  let end = { resolve: () => {}, reject: (_error: Error) => {} };
  let report: Parameters<Transfer['run']>[1] = () => {};
  const transfer: Transfer = {
    bytesOf: async () => file.bytes,
    run: (download, onProgress) => {
      file.startedAt.push(download.bytesWritten);
      report = onProgress;
      return new Promise((resolve, reject) => (end = { resolve, reject }));
    },
  };
  return {
    file,
    startApp: () => createDownloads(transfer),
    receive(bytes: number) {
      // The file grows before the report, since the next run asks bytesOf for its position.
      file.bytes = bytes;
      report(bytes, 100);
    },
    finish: () => end.resolve(),
    fail: (error: Error) => end.reject(error),
  };
}

beforeEach(() => {
  // A download that a test leaves unfinished waits on for its next bytes.
  jest.useFakeTimers({ doNotFake: ['setImmediate'] });
  return AsyncStorage.clear();
});
afterEach(() => jest.clearAllTimers());

test('a download is taken up by the next run of the app where it stopped', async () => {
  const { startApp, receive, finish, file } = phone();
  startApp().download(options);
  await settle();
  receive(40);
  await settle();

  const later = startApp();
  const [task] = await later.checkForExistingDownloads();
  // The 40 comes from the file and the 100 from the record: the first report is saved at once.
  expect(task).toMatchObject({ id: options.id, state: 'PAUSED', bytesWritten: 40, totalBytes: 100 });
  const heard: unknown[] = [];
  task
    .progress((fraction) => heard.push(fraction))
    .done(() => heard.push('done'))
    .resume();
  await settle();
  receive(75);
  expect(await isWhole(options.destination)).toBe(false);
  finish();
  await settle();
  expect(await isWhole(options.destination)).toBe(true);
  expect(file.startedAt).toEqual([0, 40]);
  expect(heard).toEqual([0.75, 'done']);
  expect(await startApp().checkForExistingDownloads()).toEqual([]);

  startApp().download(options);
  await settle();
  // Starting over takes the mark back before any new byte has arrived.
  expect(await isWhole(options.destination)).toBe(false);
});

// Both cases leave 40 bytes in the file. A broken line keeps the record and so the position; a
// refusal drops the record, and without it the count begins at 0.
test.each([
  { error: new Error('offline'), goesOnAt: 40 },
  { error: new DownloadRefused('HTTP 416'), goesOnAt: 0 },
])('after a failure the next try goes on at $goesOnAt', async ({ error, goesOnAt }) => {
  const { startApp, receive, fail, file } = phone();
  const downloads = startApp();
  const onError = jest.fn();
  downloads.download(options).error(onError);
  await settle();
  receive(40);
  fail(error);
  await settle();
  expect(onError).toHaveBeenCalledWith(error);
  downloads.download(options);
  await settle();
  expect(file.startedAt).toEqual([0, goesOnAt]);
});

test('a running download is found as it is and not started twice', async () => {
  const { startApp, file } = phone();
  const downloads = startApp();
  const task = downloads.download(options);
  await settle();
  const [found] = await downloads.checkForExistingDownloads();
  found.resume();
  await settle();
  expect(found).toBe(task);
  expect(file.startedAt).toEqual([0]);
});

test('a download that hangs fails, and lets go of its line', async () => {
  let line!: AbortSignal;
  const transfer: Transfer = {
    bytesOf: async () => 0,
    run: (_download, onProgress, signal) => {
      line = signal;
      setTimeout(() => onProgress(40, 100), 15000);
      return new Promise(() => {});
    },
  };
  const onError = jest.fn();
  createDownloads(transfer).download(options).error(onError);
  // The bytes at 15 s start the wait again: nothing has failed at 34 s, but by 36 s the silence
  // has ended the download.
  await jest.advanceTimersByTimeAsync(34000);
  expect(onError).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(2000);
  expect(onError).toHaveBeenCalledTimes(1);
  expect(line.aborted).toBe(true);
});
