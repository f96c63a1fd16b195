import { act, render, screen } from '@testing-library/react-native';
import { setNavigation, type AppNavigation } from '@/core/navigation';
import { StyleSheet } from 'react-native';
import { getScaleWidth } from '@/core/scale';
import type { ReactTestRendererJSON } from 'react-test-renderer';
import { show } from '@/testing/screen';
import { HtmlView } from './HtmlView';
import type { WebFrameProps } from './WebFrame';

let frame: WebFrameProps;
jest.mock('./WebFrame', () => ({
  WebFrame: (props: WebFrameProps) => {
    frame = props;
    return null;
  },
}));
const post = (text: string) => act(() => frame.onMessage?.(text));
const height = () => StyleSheet.flatten((screen.toJSON() as ReactTestRendererJSON).props.style).height;

test('the view follows the height that its page reports, and nothing else', () => {
  render(<HtmlView html="<p>说明</p>" />);
  post('300');
  for (const odd of ['0', '-5', 'NaN', '', 'undefined']) post(odd);
  expect(height()).toBe(300 + getScaleWidth(20));
});

test('a link closes the sheet around the text and opens in a screen of its own', () => {
  const heard: unknown[] = [];
  setNavigation({ navigate: (...to: unknown[]) => heard.push(to) } as unknown as AppNavigation);
  show(<HtmlView html="<a>" onLeave={() => heard.push('leave')} />);
  post('https://cloud.example/a.html');
  post('javascript:alert(1)');
  expect(heard).toEqual(['leave', ['FireInfo', { url: 'https://cloud.example/a.html' }]]);
});

test.each([null, '', ' \n'])('an answer without a text says so: %j', (html) => {
  show(<HtmlView html={html} emptyText="暂无规则说明" />);
  expect(screen.getByText('暂无规则说明')).toBeTruthy();
});
