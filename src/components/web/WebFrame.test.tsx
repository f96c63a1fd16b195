import { fireEvent, render } from '@testing-library/react-native';
import { Linking } from 'react-native';
import { WebFrame } from './WebFrame';

jest.mock('react-native-webview', () => ({ WebView: 'WebView' }));

const nothing = () => {};

test('a page starts another app only right after a press, one each time, and only to call or write', () => {
  jest.useFakeTimers();
  const started = jest.spyOn(Linking, 'openURL').mockResolvedValue(undefined);
  const { UNSAFE_getByType } = render(
    <WebFrame url="https://a.example" onLoad={nothing} onFail={nothing} onNavigate={nothing} scrolls />,
  );
  const view = UNSAFE_getByType('WebView' as never);
  const goTo = (url: string) => view.props.onShouldStartLoadWithRequest({ url, isTopFrame: true });
  // What the view itself keeps back goes to the system unasked.
  expect(view.props.originWhitelist).toEqual(['*']);
  expect(goTo('https://b.example/')).toBe(true);

  expect(goTo('tel:10086')).toBe(false);
  expect(started).not.toHaveBeenCalled();

  fireEvent(view, 'touchStart');
  for (const url of ['tessarin://Home', 'intent://x#Intent;end', 'file:///data', 'javascript:a()']) {
    expect(goTo(url)).toBe(false);
  }
  expect(started).not.toHaveBeenCalled();
  goTo('tel:400');
  goTo('tel:10086');
  fireEvent(view, 'touchStart');
  jest.advanceTimersByTime(5000);
  goTo('sms:10086');
  expect(started.mock.calls).toEqual([['tel:400']]);
});
