import { base64Of, checkBeginning, sharedLoads } from './loads';

/** Loads that end when the test says so. */
function line() {
  const ends: ((file: string) => void)[] = [];
  let report = (_fraction: number) => {};
  let signal: AbortSignal | undefined;
  const load = sharedLoads<string>((_address, onProgress, given) => {
    report = onProgress;
    signal = given;
    return new Promise((resolve) => ends.push(resolve));
  });
  return { load, ends, report: (fraction: number) => report(fraction), isCut: () => signal?.aborted };
}

test('who asks while a load runs shares it, and the next one begins anew', async () => {
  const { load, ends, report } = line();
  const heard: string[] = [];
  const first = load('a', (fraction) => heard.push(`first ${fraction}`));
  const second = load('a', (fraction) => heard.push(`second ${fraction}`));
  report(0.5);
  expect(heard).toEqual(['first 0.5', 'second 0.5']);
  expect(ends).toHaveLength(1);
  ends[0]('file');
  expect(await Promise.all([first, second])).toEqual(['file', 'file']);
  void load('a');
  expect(ends).toHaveLength(2);
  ends[1]('');
});

test('a silent line is given up and cut', async () => {
  jest.useFakeTimers();
  const { load, report, isCut } = line();
  const outcome = load('a').catch((error: Error) => error.message);
  await jest.advanceTimersByTimeAsync(15000);
  report(0.1);
  await jest.advanceTimersByTimeAsync(19000);
  expect(isCut()).toBe(false);
  await jest.advanceTimersByTimeAsync(2000);
  expect(await outcome).toBe('下载中断，请检查网络');
  expect(isCut()).toBe(true);
  jest.useRealTimers();
});

test('a login page is no manual, and long pieces keep every byte', () => {
  const bytes = (text: string) => new TextEncoder().encode(text);
  expect(() => checkBeginning(bytes('<html>'))).toThrow();
  checkBeginning(bytes('\n%PDF-1.7'));
  const long = Uint8Array.from({ length: 20000 }, (_, index) => index % 256);
  expect(base64Of(long)).toBe(Buffer.from(long).toString('base64'));
});
