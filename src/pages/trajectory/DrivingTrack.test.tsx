/*
 * Leaves the screen open over midnight on a faked clock and checks which start times it then asks
 * for. The fetch mock notes the start of each locus request and answers 500. The two day periods
 * move on by a day, while the user's own range asks for nothing new.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { pass, show } from '@/testing/screen';
import DrivingTrack from './DrivingTrack';

jest.mock('./map/TrajectoryMap', () => ({ TrajectoryMap: () => null }));

const asked: (string | null)[] = [];

beforeEach(() => {
  jest.useFakeTimers({ now: new Date('2026-03-09T22:00:00') });
  asked.length = 0;
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (input, init) => {
    const { pathname, searchParams } = new URL(new Request(input, init).url);
    if (pathname.endsWith('/locus')) asked.push(searchParams.get('startTime'));
    return new Response('{}', { status: 500 });
  });
});
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

test.each([
  ['今天', '2026-03-09', ['2026-03-10']],
  ['昨天', '2026-03-08', ['2026-03-09']],
  ['自定义', '2026-03-03', []],
])('left open overnight, "%s" of %s loads %j', async (period, first, next) => {
  const at = (day: string) => `${day} 00:00:00`;
  show(<DrivingTrack navigation={{} as any} route={{ params: { vin: 'A' } } as any} />);
  fireEvent.press(screen.getByText(period));
  await pass(1000);
  expect(asked.at(-1)).toBe(at(first));

  // Emptied so that the last check sees only what the new day brings.
  asked.length = 0;
  jest.setSystemTime(new Date('2026-03-10T08:00:00'));
  await pass(3000);
  expect(asked).toEqual(next.map(at));
});
