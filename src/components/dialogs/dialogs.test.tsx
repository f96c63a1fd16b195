import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef, type ReactElement } from 'react';
import { DeviceEventEmitter } from 'react-native';
import { NaviToModal } from '@/components/map/NaviToModal';
import { ClearModal } from './ClearModal';
import { DialogModal } from './DialogModal';
import { DownloadTipModal, type DownloadTipHandle } from './DownloadTipModal';
import { PortalHost } from './Portal';

let calls: string[];
const note = (name: string) => (value?: unknown) =>
  void calls.push(value === undefined ? name : `${name} ${value}`);
beforeEach(() => (calls = []));

const show = (dialog: ReactElement) =>
  render(
    <>
      {dialog}
      <PortalHost />
    </>,
  );
const pressBackKey = () => act(() => DeviceEventEmitter.emit('hardwareBackPress'));

describe('ClearModal', () => {
  const callbacks = {
    onClose: () => calls.push('close'),
    onCancel: note('cancel'),
    onConfirm: note('confirm'),
  };

  it.each([
    ['取消', ['cancel', 'close']],
    ['确定', ['close', 'confirm']],
  ])('%s calls back in order', (button, order) => {
    show(<ClearModal visible title="实名认证" content="是否前往？" {...callbacks} />);
    fireEvent.press(screen.getByText(button));
    expect(calls).toEqual(order);
  });

  it('only closes on the mask and the back key', () => {
    show(<ClearModal visible {...callbacks} />);
    fireEvent.press(screen.getByLabelText('关闭弹窗'));
    pressBackKey();
    expect(calls).toEqual(['close', 'close']);
  });

  it('has one button without cancelling, and keeps a text that is empty on purpose', () => {
    show(<ClearModal visible cancelEnabled={false} confirmText="" />);
    expect(screen.queryByText('取消')).toBeNull();
    expect(screen.queryByText('确定')).toBeNull();
    expect(screen.getAllByRole('button')).toHaveLength(1);
  });
});

it('DialogModal closes before it goes on to ask the phone', () => {
  show(
    <DialogModal
      visible
      title="我们将获取定位权限"
      content=""
      onModalClose={note('close')}
      onConfirm={note('ask')}
    />,
  );
  fireEvent.press(screen.getByText('好的'));
  fireEvent.press(screen.getByText('取消'));
  expect(calls).toEqual(['close', 'ask', 'close']);
});

it('NaviToModal answers a touch once, and a press without a touch too', () => {
  show(<NaviToModal visible onChange={note('map')} onModalClose={() => calls.push('close')} />);
  const row = screen.getByRole('button', { name: '百度地图' });
  fireEvent(row, 'pressIn');
  fireEvent.press(row);
  expect(calls).toEqual(['map 2', 'close']);
  fireEvent.press(row);
  expect(calls).toEqual(['map 2', 'close', 'map 2', 'close']);
  pressBackKey();
  expect(calls.slice(4)).toEqual(['close']);
});

describe('DownloadTipModal', () => {
  const callbacks = {
    onModalDownload: () => calls.push('download'),
    onModalPass: () => calls.push('pass'),
    onBackButtonPress: () => calls.push('back'),
  };

  it('offers a way out only while the update may wait', () => {
    const { rerender } = show(
      <DownloadTipModal visible downloadData={{ version: 'V2.3.2' }} {...callbacks} />,
    );
    fireEvent.press(screen.getByText('取消更新'));
    pressBackKey();
    expect(calls).toEqual(['pass', 'back']);

    rerender(
      <>
        <DownloadTipModal visible downloadData={{ version: 'V2.3.2', forcedUpdate: true }} {...callbacks} />
        <PortalHost />
      </>,
    );
    pressBackKey();
    expect(screen.queryByText('取消更新')).toBeNull();
    expect(screen.getByText('本次更新涉及重要内容，需更新后使用')).toBeTruthy();
    expect(calls).toEqual(['pass', 'back']);
  });

  it('starts one download, shows its progress, and can start again after a failure', () => {
    const dialog = createRef<DownloadTipHandle>();
    show(<DownloadTipModal ref={dialog} visible {...callbacks} />);
    fireEvent.press(screen.getByText('立即下载'));
    act(() => dialog.current?.setPercent(42));
    fireEvent.press(screen.getByText('正在下载：42%'));
    fireEvent.press(screen.getByText('后台下载'));
    expect(calls).toEqual(['download', 'pass']);

    act(() => dialog.current?.setShowPercentVisible(false));
    fireEvent.press(screen.getByText('立即下载'));
    expect(calls).toEqual(['download', 'pass', 'download']);
  });
});
