import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { TopBar } from './TopBar';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const goBack = jest.fn();
const reset = jest.fn();
const navigation = {
  goBack,
  reset,
  isFocused: () => true,
  canGoBack: () => true,
  dispatch: jest.fn(),
  getState: jest.fn(() => ({ key: 'stack' }) as any),
};
beforeEach(() => jest.clearAllMocks());
const press = () => act(async () => void fireEvent.press(screen.getByLabelText('返回')));

it('lets the screen finish its own work before it goes back', async () => {
  let finish = () => {};
  const work = new Promise<void>((resolve) => (finish = resolve));
  render(<TopBar navigation={navigation} onPressBack={() => work} />);
  await press();
  expect(goBack).not.toHaveBeenCalled();
  await act(async () => finish());
  expect(goBack).toHaveBeenCalledTimes(1);
});

it('stays when that work fails, and can be pressed again', async () => {
  const onPressBack = jest
    .fn()
    .mockRejectedValueOnce(new Error('not saved'))
    .mockResolvedValueOnce(undefined);
  render(<TopBar navigation={navigation} onPressBack={onPressBack} />);
  await press();
  expect(goBack).not.toHaveBeenCalled();
  await press();
  expect(goBack).toHaveBeenCalledTimes(1);
});

it('closes nothing more while its screen slides away', async () => {
  let isFocused = true;
  goBack.mockImplementationOnce(() => void (isFocused = false));
  render(<TopBar navigation={{ ...navigation, isFocused: () => isFocused }} />);
  await press();
  await press();
  expect(goBack).toHaveBeenCalledTimes(1);
});

it('leads Home from a screen that stands alone, and closes nothing that was opened meanwhile', async () => {
  render(<TopBar navigation={{ ...navigation, canGoBack: () => false }} />);
  await press();
  expect(reset).toHaveBeenCalledWith({ index: 0, routes: [{ name: 'Home' }] });
  expect(goBack).not.toHaveBeenCalled();

  screen.unmount();
  reset.mockClear();
  let isFocused = true;
  render(
    <TopBar
      navigation={{ ...navigation, isFocused: () => isFocused }}
      onPressBack={() => void (isFocused = false)}
    />,
  );
  await press();
  expect(goBack).not.toHaveBeenCalled();
  expect(reset).not.toHaveBeenCalled();
});
