import { render } from '@testing-library/react-native';
import { StatusBar } from 'react-native';
import { setStatusBarType, StatusBarComp } from './StatusBarComp';

it('applies each change of look once, and the latest one when it comes back', () => {
  const setBarStyle = jest.spyOn(StatusBar, 'setBarStyle');
  const { unmount } = render(<StatusBarComp />);
  setBarStyle.mockClear();
  for (const isLight of [true, true, false, true]) setStatusBarType({ isLight, route: 'car', focus: true });
  expect(setBarStyle.mock.calls.map(([style]) => style)).toEqual([
    'light-content',
    'dark-content',
    'light-content',
  ]);

  unmount();
  setBarStyle.mockClear();
  render(<StatusBarComp />);
  expect(setBarStyle.mock.calls.at(-1)?.[0]).toBe('light-content');
});
