/*
 * Drives WebPage with a stub frame and a stub back key: tests call the captured props and listener
 * by hand, as the frame and the phone would. Failures, restarts and back steps are then read from
 * the failure text and from how often a frame was mounted.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { show } from '@/testing/screen';
import type { WebFrameProps } from './WebFrame';
import { WebPage } from './WebPage';

let frame: WebFrameProps;
/**
 * Jest lifts mock factories above the imports and lets them read outer variables only if their
 * names start with `mock`.
 */
let mockVisits: number;
const mockGoBack = jest.fn();
jest.mock('./WebFrame', () => {
  const { useEffect, useImperativeHandle } = jest.requireActual('react');
  return {
    WebFrame: (props: WebFrameProps) => {
      frame = props;
      useImperativeHandle(props.ref, () => ({ goBack: mockGoBack }));
      // The empty dependency list makes this count mounts, not renders.
      useEffect(() => void mockVisits++, []);
      return null;
    },
  };
});
let mockPressBack: () => boolean;
jest.mock('@/platform/backKey', () => ({
  backKey: { onBackKey: (listener: () => boolean) => ((mockPressBack = listener), () => {}) },
}));
beforeEach(() => (mockVisits = 0));

const navigation = { isFocused: () => true };
const failure = () => screen.queryByText('抱歉页面加载失败了');

test.each([undefined, '', '  ', '/home', 'javascript:alert(1)'])('%j is no address', (url) => {
  show(<WebPage url={url} />);
  expect(failure()).toBeTruthy();
  expect(mockVisits).toBe(0);
});

test('a page that fails can be loaded again, and the back key leads from a failed link to the first page', () => {
  show(<WebPage url="https://cloud.example/" navigation={navigation} />);
  act(() => frame.onFail());
  expect(mockPressBack()).toBe(false);
  fireEvent.press(screen.getByText('重新加载'));
  expect(failure()).toBeNull();

  act(() => frame.onNavigate(true));
  expect(mockPressBack()).toBe(true);
  expect(mockGoBack).toHaveBeenCalledTimes(1);
  // The stub's goBack reports no navigation, so the page still counts as one link deep, and the
  // next back press restarts it: the third mount.
  act(() => frame.onFail());
  act(() => void mockPressBack());
  expect(failure()).toBeNull();
  expect(mockVisits).toBe(3);
  expect(mockPressBack()).toBe(false);
});

test('a new document gets a frame of its own', () => {
  const { rerender } = show(<WebPage html="甲" />);
  rerender(<WebPage html="乙" />);
  expect(mockVisits).toBe(2);
});
