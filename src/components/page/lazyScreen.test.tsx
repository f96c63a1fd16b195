/*
 * Checks that a lazily loaded screen recovers through "重新加载" from two failures: its code not
 * arriving, and its component throwing while it renders.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from '@/components/Text';
import { lazyScreen } from './lazyScreen';

jest.mock('@react-navigation/native', () => ({ useIsFocused: () => true }));

it('offers another try when the code of a screen could not be loaded', async () => {
  const load = jest
    .fn()
    .mockRejectedValueOnce(new Error('no network'))
    .mockResolvedValue({ default: () => <Text>设置页</Text> });
  const Screen = lazyScreen('Settings', load);
  render(<Screen />);
  fireEvent.press(await screen.findByText('重新加载'));
  expect(await screen.findByText('设置页')).toBeTruthy();

  // Loaded once: opened again, it is there with the first frame.
  screen.unmount();
  render(<Screen />);
  expect(screen.getByText('设置页')).toBeTruthy();
  // The rejected call and the one that resolved. The second mount adds none, as the component is
  // kept in the closure of lazyScreen, which outlives the unmounted screen.
  expect(load).toHaveBeenCalledTimes(2);
});

it('keeps a broken screen from taking the app with it, and tries it again', async () => {
  let record: { name: string } | undefined;
  const Screen = lazyScreen('Settings', async () => ({ default: () => <Text>{record!.name}</Text> }));
  render(<Screen />);
  const retry = await screen.findByText('重新加载');
  // The first render threw because record was still undefined; once it is set, the retry draws the
  // same component without trouble.
  record = { name: '设置页' };
  fireEvent.press(retry);
  expect(await screen.findByText('设置页')).toBeTruthy();
});
