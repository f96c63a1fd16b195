/*
 * Drives the playback controller and its message queue on fake timers, so that ticks, delays and
 * retries fall on known milliseconds. The controller tests go through its public calls and read
 * the states told to onStateChange. The app's state is faked too, so a test can send it behind
 * other apps. The queue tests use the queue alone, with handlers and limits of their own where
 * needed.
 */
import { appShell } from '@/platform/appShell';
import type { TrajectoryPoint } from '../track/convert';
import { MessagePriority, MessageQueueManager, type Priority } from './messageQueue';
import { TrajectoryPlaybackController, type PlaybackState } from './playbackController';

// Jest lifts this above the imports, so the mock is in place when a listener is registered as the
// modules load; the line below picks that listener out of the first call.
jest.mock('@/platform/appShell', () => ({ appShell: { onAppState: jest.fn() } }));
const [[turnTo]] = jest.mocked(appShell.onAppState).mock.calls;

jest.useFakeTimers();
const pass = (ms: number) => jest.advanceTimersByTime(ms);

/** Each point lies 100 m further north. */
const track = (count: number) =>
  Array.from({ length: count }, (_, index) => ({
    latitude: 30 + index / 1111.949,
    longitude: 104,
  })) as TrajectoryPoint[];

/**
 * setTrajectoryData tells no state, so now gives undefined until the first play, seek or other
 * change.
 */
function open(points: number, duration: number) {
  const states: PlaybackState[] = [];
  const onMapMove = jest.fn();
  const controller = new TrajectoryPlaybackController({
    onStateChange: (state) => void states.push(state),
    onMapMove,
  });
  controller.setTrajectoryData(track(points), duration);
  return { controller, states, onMapMove, now: () => states[states.length - 1] };
}
const play = (controller: TrajectoryPlaybackController) =>
  controller.enqueuePlaybackControl({ action: 'play' });

afterEach(() => jest.clearAllTimers());

// The counts lie on both sides of the first limit and the last. One tick adds rate * 10 * ms /
// 1000 seconds: 500 ms at rate 2 gives 10. A new rate restarts the clock, so the next tick comes
// exactly ms later.
test.each([
  [999, 300],
  [1000, 500],
  [4999, 700],
  [5000, 1000],
])('%i points tick every %i ms, and track time runs ten times as fast', (points, ms) => {
  const { controller, now } = open(points, 100000);
  play(controller);
  pass(ms - 1);
  expect(now().currentTime).toBe(0);
  pass(1);
  expect(now().currentTime).toBeCloseTo(ms / 100);
  for (const rate of [0.5, 1, 2, 3, 4, 5]) {
    const before = now().currentTime;
    controller.setPlaybackRate(rate);
    pass(ms);
    expect(now().currentTime - before).toBeCloseTo((rate * ms) / 100);
  }
});

test('behind other apps the truck waits where the user has last seen it', () => {
  const { controller, now } = open(100, 1000);
  play(controller);
  pass(3000);
  const seen = now().currentTime;
  turnTo('background');
  // The interval runs on, but its ticks add nothing and aren't made up for later.
  pass(60000);
  expect(now()).toMatchObject({ currentTime: seen, isPlaying: true });
  turnTo('active');
  pass(300);
  expect(now().currentTime).toBeCloseTo(seen + 3);
});

test('it stops at the very end, also right after a seek close to it', () => {
  const { controller, states, now } = open(500, 100);
  // The first tick would reach 99.5 + 3, so it pauses and seeks to 100. That step is under the 1 s
  // a seek normally needs, but a seek to the end is exempt.
  controller.seekTo(99.5);
  play(controller);
  pass(300);
  expect(now()).toMatchObject({ isPlaying: false, currentTime: 100, currentIndex: 499 });
  const count = states.length;
  pass(5000);
  expect(states).toHaveLength(count);
});

test('a seek counts from the present time, not from the last one asked for', () => {
  const { controller, states, now } = open(11, 100);
  // Eleven points over 100 s: 55 gives floor(0.55 * 10) = 5. Later, three ticks of 3 s lead to 64,
  // so the second seek to 55 is a real step.
  controller.seekTo(55);
  expect(now()).toMatchObject({ currentTime: 55, currentIndex: 5 });
  const count = states.length;
  controller.seekTo(55.9);
  expect(states).toHaveLength(count);
  play(controller);
  pass(900);
  controller.seekTo(55);
  expect(now().currentTime).toBe(55);
});

test('the clock stands still while the finger is on the slider', () => {
  const { controller, now } = open(11, 1000);
  play(controller);
  controller.seekTo(500);
  // Must follow the seek, as a seek during playback ends the drag.
  controller.setUserDragging(true);
  pass(2000);
  expect(now()).toMatchObject({ isPlaying: true, currentTime: 500 });
  controller.setUserDragging(false);
  pass(300);
  expect(now().currentTime).toBe(503);
});

test('a reset leads back to the start, paused, at rate 1; after the end nothing is told any more', () => {
  const { controller, states, now } = open(11, 1000);
  controller.setPlaybackRate(3);
  play(controller);
  pass(3000);
  controller.resetPlaybackState();
  expect(now()).toMatchObject({ isPlaying: false, currentTime: 0, playbackRate: 1, totalDuration: 1000 });
  // Taken although 3 was the last rate asked for, as the reset forgets it.
  controller.setPlaybackRate(3);
  expect(now().playbackRate).toBe(3);
  controller.destroy();
  const count = states.length;
  play(controller);
  controller.seekTo(10);
  pass(5000);
  expect(states).toHaveLength(count);
});

test('play asks the map for its place, a seek does not', () => {
  const { controller, onMapMove } = open(11, 100);
  controller.seekTo(50);
  pass(1000);
  expect(onMapMove).not.toHaveBeenCalled();
  play(controller);
  // The seek blocked the map's messages; play lifts the block and queues one, due after 32 ms.
  pass(32);
  expect(onMapMove).toHaveBeenCalledTimes(1);
});

describe('the message queue', () => {
  const place = (metres: number) => ({ position: { latitude: 30 + metres / 111194.9, longitude: 104 } });

  test('critical messages are carried out at once, others when they are due, a few at a time', () => {
    const done: string[] = [];
    const queue = new MessageQueueManager(
      {
        PROGRESS_SETTING({ time }) {
          done.push(`seek ${time}`);
          // The running message leaves the queue only after its handler returns, so a second
          // critical one of its type is refused and gets an empty id.
          expect(queue.enqueue('PROGRESS_SETTING', { time: time + 1 }, MessagePriority.CRITICAL)).toBe('');
        },
        RATE_CHANGE: ({ rate }) => void done.push(`rate ${rate}`),
      },
      { batchSize: 2 },
    );
    [1, 2, 3].forEach((rate) => queue.enqueue('RATE_CHANGE', { rate }));
    expect(queue.enqueue('PROGRESS_SETTING', { time: 7 }, MessagePriority.CRITICAL)).toMatch(/^msg_4_/);
    expect(done).toEqual(['seek 7']);
    // All three rates are due after 32 ms, but a pass takes two.
    pass(32);
    expect(done).toEqual(['seek 7', 'rate 1', 'rate 2']);
    pass(32);
    expect(done).toHaveLength(4);
  });

  test('one of two moves to nearly the same place is enough', () => {
    const queue = new MessageQueueManager({});
    // 15 m is within 20 m of the waiting move; 25 m is measured from the first, as the refused one
    // never joined the queue.
    expect([0, 15, 25].map((metres) => !!queue.enqueue('MAP_MOVEMENT', place(metres)))).toEqual([
      true,
      false,
      true,
    ]);
  });

  test('a block refuses what is less urgent, until the last one ends', () => {
    const queue = new MessageQueueManager({});
    const takes = (priority: Priority) => !!queue.enqueue('RATE_CHANGE', { rate: 1 }, priority);
    queue.blockLowPriorityMessages(MessagePriority.MEDIUM, 300);
    // The more urgent level stays in force, but this call replaces the timer, so the whole block
    // ends after 100 ms, not 300.
    queue.blockLowPriorityMessages(MessagePriority.LOW, 100);
    expect([takes(1), takes(2), takes(3), takes(4)]).toEqual([true, true, false, false]);
    pass(100);
    expect(takes(3)).toBe(true);
  });

  test('a full queue lets its least urgent message go', () => {
    const done: number[] = [];
    const queue = new MessageQueueManager(
      { RATE_CHANGE: ({ rate }) => void done.push(rate) },
      { maxQueueSize: 2 },
    );
    // Among equal priorities the oldest goes, so the third call drops rate 1.
    [1, 2, 3].forEach((rate) => queue.enqueue('RATE_CHANGE', { rate }));
    pass(100);
    expect(done).toEqual([2, 3]);
  });

  test('a critical message that failed is tried again', () => {
    const handler = jest.fn().mockImplementationOnce(() => {
      throw new Error('not yet');
    });
    new MessageQueueManager({ RATE_CHANGE: handler }).enqueue('RATE_CHANGE', { rate: 2 }, 1);
    // The retry comes 1000 ms after the failure; once it succeeds no more follow.
    pass(1000);
    expect(handler).toHaveBeenCalledTimes(2);
    pass(3000);
    expect(handler).toHaveBeenCalledTimes(2);
  });
});
