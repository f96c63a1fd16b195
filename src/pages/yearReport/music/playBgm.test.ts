/*
 * Checks how the music follows the app, the user and the last position, with a fake player and a
 * fake app shell. The fakes keep the listeners that `playBgm` hands them, so a test can raise
 * events itself, and the player's calls are collected in `did`. `during` empties that list first,
 * so an expectation covers a single act.
 */
import type { MusicEvents } from '@/platform/music/types';
import { BgmBus, bgmBus, bgmState } from './bgmBus';
import { playBgm } from './playBgm';

const did: string[] = [];
let mockEvents: MusicEvents;
let mockAppState: (state: 'active' | 'background') => void;

jest.mock('@/platform/music', () => ({
  openMusic: (_file: number, events: MusicEvents) => {
    mockEvents = events;
    const note = (what: string) => () => void did.push(what);
    return {
      play: note('play'),
      pause: note('pause'),
      close: note('close'),
      seekTo: (seconds: number) => void did.push(`seek ${seconds}`),
    };
  },
}));
jest.mock('@/platform/appShell', () => ({
  appShell: {
    onAppState: (listener: typeof mockAppState) => {
      mockAppState = listener;
      return () => (mockAppState = () => {});
    },
  },
}));

/** What the player is told while this happens. */
function during(act: () => void) {
  did.length = 0;
  act();
  return did.join(' ');
}

let close: () => void;
// The position outlives a player, so it is reset here; `playBgm` itself resets the playing state
// and the background mark.
beforeEach(() => {
  bgmState.lastPositionSec = 0;
  close = playBgm(1);
});
afterEach(() => close());

test('pauses with the app and returns with it, unless the user had paused it', () => {
  expect(during(() => mockAppState('background'))).toBe('pause');
  expect(during(() => mockAppState('active'))).toBe('play');
  expect(during(() => bgmBus.toggle())).toBe('pause');
  // A question of the phone over the app takes it out of the foreground for a moment.
  expect(during(() => mockAppState('active'))).toBe('');
  // The music is already paused when the app leaves, so no mark is set and the return plays
  // nothing.
  expect(during(() => ['background', 'active'].forEach((state) => mockAppState(state as 'active')))).toBe('');
  expect(bgmBus.playing).toBe(false);
});

// The position has to exceed 0.5 s to count: 37.2 is sought, 0.4 starts from the beginning. The
// seek comes with `onLoaded`, not with the opening, and a pause before the close does not keep the
// next report silent.
test.each([
  [37.2, 'seek 37.2'],
  [0.4, ''],
])('a report that was left at %p s goes on with music: %p', (seconds, expected) => {
  mockEvents.onPosition(seconds);
  bgmBus.set(false);
  expect(during(close)).toBe('close');
  expect(during(() => (close = playBgm(1)))).toBe('play');
  expect(during(() => mockEvents.onLoaded())).toBe(expected);
});

// The listener is subscribed twice but hears each event once, and a single stop silences it.
// `set(true)` changes nothing and is still told, hence the leading true.
test('each change is told to everybody once, also one that changes nothing', () => {
  const bus = new BgmBus();
  const heard: boolean[] = [];
  const listener = (playing: boolean) => void heard.push(playing);
  const stop = bus.subscribe(listener);
  bus.subscribe(listener);
  bus.set(true);
  bus.toggle();
  stop();
  bus.toggle();
  expect(heard).toEqual([true, false]);
});
