import { act, render, screen } from '@testing-library/react-native';
import { AccessibilityInfo, Platform } from 'react-native';
import { removeToast, showLoading, showSuccess, showToast, tellFailedChange } from '@/core/toast';
import { appShell } from '@/platform/appShell';
import { ToastHost } from './ToastHost';

jest.mock('@/platform/appShell', () => ({ appShell: { onAppState: jest.fn() } }));
const [[turnTo]] = jest.mocked(appShell.onAppState).mock.calls;

beforeEach(() => {
  jest.useFakeTimers();
  render(<ToastHost />);
});
afterEach(() => jest.useRealTimers());

const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));

it('shows the newest text alone, for its own 2 seconds', () => {
  act(() => showToast('车门解锁超时'));
  pass(1500);
  act(() => showToast('车门已解锁'));
  pass(1500);
  expect(screen.queryByText('车门解锁超时')).toBeNull();
  expect(screen.getByText('车门已解锁')).toBeTruthy();
  pass(500);
  expect(screen.queryByText('车门已解锁')).toBeNull();
});

it('says what runs until it has ended, and takes no later toast along', () => {
  let remove = () => {};
  act(() => void (remove = showLoading('预约中...')));
  pass(3600000);
  expect(screen.getByText('预约中...')).toBeTruthy();
  act(() => showSuccess('预约成功'));
  expect(screen.queryByText('预约中...')).toBeNull();
  act(remove);
  expect(screen.getByText('预约成功')).toBeTruthy();
  act(removeToast);
  expect(screen.queryByText('预约成功')).toBeNull();
});

it('keeps a toast for as long as its screen asks', () => {
  act(() => showToast('当前无轨迹数据', { place: 'middle', ms: 3000 }));
  pass(2900);
  expect(screen.getByText('当前无轨迹数据')).toBeTruthy();
  pass(100);
  expect(screen.queryByText('当前无轨迹数据')).toBeNull();
});

it.each([
  [50, true],
  [70, false],
])('what came behind other apps is read %i s later: %s', (seconds, isRead) => {
  act(() => turnTo('background'));
  act(() => showToast('车门解锁失败'));
  pass(seconds * 1000);
  act(() => turnTo('active'));
  pass(1900);
  expect(!!screen.queryByText('车门解锁失败')).toBe(isRead);
  pass(100);
  expect(screen.queryByText('车门解锁失败')).toBeNull();
});

it('keeps failed changes until all can have been read, beside what comes since and however late', () => {
  act(() => turnTo('background'));
  act(() => tellFailedChange('撤销张三的钥匙失败'));
  act(() => tellFailedChange('撤销李四的钥匙失败'));
  pass(3600000);
  act(() => turnTo('active'));
  act(() => showToast('车门已解锁'));
  pass(7000);
  expect(screen.getAllByText(/的钥匙失败/)).toHaveLength(2);
  pass(1000);
  expect(screen.queryByText(/的钥匙失败/)).toBeNull();
});

it('says each text aloud on an iPhone, once it can be heard', () => {
  const platform = jest.replaceProperty(Platform, 'OS', 'ios');
  const announce = jest.mocked(AccessibilityInfo.announceForAccessibilityWithOptions);
  const heard = () => announce.mock.calls.splice(0).map(([text]) => text);
  act(() => showToast('车门已解锁'));
  act(() => showToast('车门已解锁'));
  act(() => tellFailedChange('撤销张三的钥匙失败'));
  act(() => tellFailedChange('撤销李四的钥匙失败'));
  expect(heard()).toEqual(['车门已解锁', '车门已解锁', '撤销张三的钥匙失败', '撤销李四的钥匙失败']);

  for (const [seconds, later] of [
    [50, ['空调开启成功']],
    [70, []],
  ] as const) {
    act(() => turnTo('background'));
    act(() => showToast('空调开启成功'));
    pass(seconds * 1000);
    expect(heard()).toEqual([]);
    act(() => turnTo('active'));
    pass(1);
    pass(1000);
    expect(heard()).toEqual(later);
  }
  platform.restore();
});

it('leaves room for a dialog under many failed changes: the next ones follow', () => {
  for (const name of ['张三', '李四', '王五', '赵六']) act(() => tellFailedChange(`撤销${name}的钥匙失败`));
  expect(screen.getAllByText(/的钥匙失败/)).toHaveLength(3);
  pass(12000);
  expect(screen.getByText(/的钥匙失败/)).toHaveTextContent('撤销赵六的钥匙失败');
  pass(4000);
  expect(screen.queryByText(/的钥匙失败/)).toBeNull();
});
