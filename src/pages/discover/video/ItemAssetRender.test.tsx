/*
 * Plays through the video card and its full screen with a fake player, a fake phone shell and a
 * fake back key. The helpers call the callbacks in a player's props, as a real one would when it
 * loads or moves on. The tests then read back what the card made of it: the props, the last second
 * sought and the turns of the phone.
 */
import { act, screen } from '@testing-library/react-native';
import { InFront } from '@/core/inFront';
import { pass, press, show } from '@/testing/screen';
import { ItemAssetRender } from './ItemAssetRender';
import type { VideoFrameProps } from './VideoFrame';

/** The players that are there, the row's own first; `at` is where each was last put. */
let mockPlayers: { props: VideoFrameProps; at?: number }[];
// Jest lifts this call above the imports, so the factory fetches React itself and may name outer
// variables only if they begin with `mock`. `mockPlayers` is touched only once a player is
// mounted.
jest.mock('./LazyVideoFrame', () => {
  const { useEffect, useImperativeHandle, useState } = jest.requireActual('react');
  return {
    LazyVideoFrame: function Player(props: VideoFrameProps) {
      // One object for the player's whole life, so that an index in `mockPlayers` keeps meaning
      // the same player while its props change.
      const [player] = useState(() => ({ props, at: undefined as number | undefined }));
      useImperativeHandle(props.ref, () => ({
        seek: (seconds: number) => void (player.at = seconds),
        // Answering false sends the row on to `FullModal` instead of a system full screen.
        openFullscreen: () => false,
      }));
      // Without a dependency list this runs after every render, so tests call the latest callbacks
      // and not outdated ones.
      useEffect(() => {
        player.props = props;
      });
      // Players join in the order of mounting, which puts full screen at index 1, and leave when
      // unmounted.
      useEffect(() => {
        mockPlayers.push(player);
        return () => void mockPlayers.splice(mockPlayers.indexOf(player), 1);
      }, [player]);
      return null;
    },
  };
});
const mockTurns: string[] = [];
jest.mock('@/platform/appShell', () => ({
  appShell: {
    lockPortrait: () => mockTurns.push('portrait'),
    lockLandscape: () => mockTurns.push('landscape'),
  },
}));
/**
 * Holds the listener registered last, which `back` then calls.
 */
let mockPressBack: () => boolean;
jest.mock('@/platform/backKey', () => ({
  backKey: { onBackKey: (listener: () => boolean) => ((mockPressBack = listener), () => {}) },
}));

const card = (isInFront = true) => (
  <InFront.Provider value={isInFront}>
    <ItemAssetRender kind="guide" data={{ url: 'https://cloud.example/tip.mp4' }} />
  </InFront.Provider>
);
const load = (index = 0) => act(() => mockPlayers[index].props.onLoad({ width: 16, height: 9 }));
const report = (currentTime: number, index = 0) =>
  act(() => mockPlayers[index].props.onProgress({ currentTime, seekableDuration: 60 }));
const back = () => act(() => void mockPressBack());

// `mockTurns` is a constant that the mock pushes to, so it is emptied in place.
beforeEach(() => {
  jest.useFakeTimers();
  mockPlayers = [];
  mockTurns.length = 0;
});

/**
 * Leaves the row running at second 10 of 60, with no picture reported yet.
 */
async function playing() {
  const drawn = show(card());
  await pass(10);
  await press('播放视频');
  load();
  report(10);
  return drawn;
}

test('the last press decides, however late the video loads', async () => {
  show(card());
  await pass(10);
  await press('播放视频');
  await press('暂停');
  load();
  await pass(3000);
  expect(mockPlayers[0].props.paused).toBe(true);
  await press('播放');
  expect(mockPlayers[0].props.paused).toBe(false);
  // No second was ever reported here, so full screen is left at 0. The pause still counts as the
  // user's, because the video hasn't ended.
  await press('全屏');
  await press('暂停');
  back();
  expect(mockPlayers[0].props.paused).toBe(true);
});

test('full screen begins where the row was and hands its second back; the phone turns there and back', async () => {
  await playing();
  await press('全屏');
  expect(mockPlayers.map(({ props }) => props.paused)).toEqual([true, false]);
  load(1);
  expect(mockPlayers[1].at).toBe(10);
  expect(mockTurns).toEqual(['landscape']);
  report(40, 1);
  back();
  expect(mockPlayers).toHaveLength(1);
  expect(mockPlayers[0]).toMatchObject({ at: 40, props: { paused: false } });
  expect(mockTurns).toEqual(['landscape', 'portrait']);
});

// The end puts full screen back to second 0, which the row takes as no position: it stays at its
// own 10 and plays on.
test.each([
  ['stopped by the user', () => press('暂停'), { at: 40, props: { paused: true } }],
  ['played to its end', () => act(() => mockPlayers[1].props.onEnd()), { at: 10, props: { paused: false } }],
])('a full-screen video that was %s', async (_, happen, expected) => {
  await playing();
  await press('全屏');
  report(40, 1);
  await happen();
  back();
  expect(mockPlayers[0]).toMatchObject(expected);
});

test('another page over a full-screen video turns the phone back', async () => {
  const { rerender } = await playing();
  await press('全屏');
  // The modal goes without its close callback; its unmounting alone turns the phone back.
  rerender(card(false));
  expect(mockPlayers).toHaveLength(1);
  expect(mockTurns).toEqual(['landscape', 'portrait']);
});

test('a video that begins stops the other one', async () => {
  await playing();
  show(<ItemAssetRender kind="concept" data={{ path: 'https://cloud.example/film.mp4' }} />);
  await pass(10);
  await press('播放视频');
  expect(mockPlayers.map(({ props }) => props.paused)).toEqual([true, false]);
});

test('a stall shows, and a video that fails waits for the next press', async () => {
  await playing();
  // The indicator shows first for want of a picture, goes with the first one, returns after a
  // second without progress, and goes again with the next report.
  const isStalled = () => !!screen.queryByLabelText('视频加载中');
  const seen = [isStalled()];
  act(() => mockPlayers[0].props.onPicture?.());
  seen.push(isStalled());
  await pass(1000);
  seen.push(isStalled());
  report(11);
  seen.push(isStalled());
  expect(seen).toEqual([true, false, true, false]);

  act(() => mockPlayers[0].props.onFail());
  await pass(1000);
  expect(isStalled()).toBe(false);
  await press('播放');
  expect(mockPlayers[0].props.paused).toBe(false);
});

// Both times are expected to read 00:00, so the duration is reset along with the position.
test('at its end a video is at its start again and waits', async () => {
  await playing();
  act(() => mockPlayers[0].props.onEnd());
  expect(mockPlayers[0]).toMatchObject({ at: 0, props: { paused: true } });
  expect(screen.getAllByText('00:00')).toHaveLength(2);
});
