import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { DeviceEventEmitter } from 'react-native';
import { Text } from '@/components/Text';
import { Overlay } from './Overlay';
import { PortalHost } from './Portal';

const pressBackKey = () => act(() => DeviceEventEmitter.emit('hardwareBackPress'));

const page = (overlays: React.ReactNode) => (
  <>
    {overlays}
    <PortalHost />
  </>
);

it('closes on its mask, and keeps what it showed until it has gone', async () => {
  const close = jest.fn();
  const dialog = (visible: boolean, plate: string) =>
    page(
      <Overlay visible={visible} onClose={close}>
        <Text>{`解绑 ${plate}`}</Text>
      </Overlay>,
    );
  const { rerender } = render(dialog(true, '沪A12345'));
  fireEvent.press(screen.getByLabelText('关闭弹窗'));
  expect(close).toHaveBeenCalledTimes(1);

  rerender(dialog(false, ''));
  expect(screen.getByText('解绑 沪A12345')).toBeTruthy();
  await waitFor(() => expect(screen.queryByText(/解绑/)).toBeNull());
});

it('stays open under the second tap of a double tap', () => {
  const close = jest.fn();
  render(
    page(
      <Overlay visible onClose={close}>
        <Text>内容</Text>
      </Overlay>,
    ),
  );
  const tapMask = () => {
    fireEvent(screen.getByLabelText('关闭弹窗'), 'pressIn');
    fireEvent.press(screen.getByLabelText('关闭弹窗'));
  };
  const opened = Date.now();
  const clock = jest.spyOn(Date, 'now').mockReturnValue(opened + 150);
  tapMask();
  expect(close).not.toHaveBeenCalled();
  clock.mockReturnValue(opened + 1000);
  tapMask();
  expect(close).toHaveBeenCalledTimes(1);
  clock.mockRestore();
});

it('gives the back key to the topmost overlay alone', () => {
  const below = jest.fn();
  const above = jest.fn();
  const layers = (second: boolean) =>
    page(
      <>
        <Overlay visible onClose={below}>
          <Text>下</Text>
        </Overlay>
        <Overlay visible={second} onClose={jest.fn()} onBack={above}>
          <Text>上</Text>
        </Overlay>
      </>,
    );
  const { rerender } = render(layers(true));
  pressBackKey();
  expect([above.mock.calls.length, below.mock.calls.length]).toEqual([1, 0]);
  rerender(layers(false));
  pressBackKey();
  expect([above.mock.calls.length, below.mock.calls.length]).toEqual([1, 1]);
});

it('leaves no mask and no claim on the back key when its owner goes while it is open', () => {
  const close = jest.fn();
  const { rerender } = render(
    page(
      <Overlay visible onClose={close}>
        <Text>内容</Text>
      </Overlay>,
    ),
  );
  rerender(page(null));
  pressBackKey();
  expect(screen.queryByLabelText('关闭弹窗')).toBeNull();
  expect(close).not.toHaveBeenCalled();
});

it('shows what nobody asked for only while nothing else is open', async () => {
  const layers = (isAsking: boolean) =>
    page(
      <>
        <Overlay visible givesWay>
          <Text>加入车队</Text>
        </Overlay>
        <Overlay visible={isAsking}>
          <Text>获取定位权限</Text>
        </Overlay>
      </>,
    );
  const { rerender } = render(layers(true));
  await waitFor(() => expect(screen.queryByText('加入车队')).toBeNull());
  rerender(layers(false));
  expect(screen.getByText('加入车队')).toBeTruthy();
});
