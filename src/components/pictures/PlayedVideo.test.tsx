/*
 * Plays a film through rerenders and follows it on a fake player that holds only a position and
 * whether it runs. `playing` decides about starting over, `isInView` only about waiting.
 */
import { act, render, screen } from '@testing-library/react-native';
import PlayedVideo from './PlayedVideo';

const mockPlayer = { at: 0, isPlaying: false, replay: jest.fn(), play: jest.fn(), pause: jest.fn() };
jest.mock('expo-video', () => ({ useVideoPlayer: () => mockPlayer, VideoView: 'VideoView' }));

test('a film begins at its start, and out of view it waits where it stands', () => {
  mockPlayer.replay.mockImplementation(() => (mockPlayer.at = 0));
  mockPlayer.play.mockImplementation(() => (mockPlayer.isPlaying = true));
  mockPlayer.pause.mockImplementation(() => (mockPlayer.isPlaying = false));
  const film = (playing: boolean, isInView: boolean) => (
    <PlayedVideo source="a.mp4" playing={playing} isInView={isInView} />
  );
  const page = render(film(true, true));
  // Nothing starts before the first frame is reported, so the test has to send that event itself.
  act(() => screen.UNSAFE_getByType('VideoView' as never).props.onFirstFrameRender());
  expect(mockPlayer.isPlaying).toBe(true);

  // Any place but the start, to tell going on from starting over.
  mockPlayer.at = 7;
  page.rerender(film(true, false));
  expect(mockPlayer).toMatchObject({ at: 7, isPlaying: false });
  page.rerender(film(true, true));
  expect(mockPlayer).toMatchObject({ at: 7, isPlaying: true });

  page.rerender(film(false, true));
  expect(mockPlayer.isPlaying).toBe(false);
  page.rerender(film(true, true));
  // Starting anew goes through `replay`, which sets the 7 back to 0.
  expect(mockPlayer).toMatchObject({ at: 0, isPlaying: true });
});
