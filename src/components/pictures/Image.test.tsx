/*
 * Checks when a picture that failed gets a new element, which is what makes it load again, and
 * when its substitute stands in. The order of `fail` and `leaveDeadSpot` decides the path: a
 * failure before the return waits for it, one after it begins anew at once. A rerender with
 * another address puts a second picture in the same place.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { leaveDeadSpot } from '@/testing/screen';
import { Image } from './Image';

jest.mock('expo-image', () => ({ Image: 'Picture' }));
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const picture = () => screen.getByTestId('picture');
const fail = () => fireEvent(picture(), 'error');

test('a picture that was lost is loaded again when the cloud is back; until then its substitute stands in', async () => {
  const shown = (address: string) => <Image testID="picture" source={address} substitute={7} />;
  const { rerender } = render(shown('a.png'));
  fail();
  expect(picture().props.source).toBe(7);
  rerender(shown('b.png'));
  expect(picture().props.source).toBe('b.png');
  fail();
  const lost = picture();
  await leaveDeadSpot();
  expect(picture()).not.toBe(lost);
  expect(picture().props.source).toBe('b.png');
});

test('a lost picture whose place another one had at the return is loaded when it is shown again', async () => {
  const shown = (address: string) => <Image testID="picture" source={address} substitute={7} />;
  const { rerender } = render(shown('a.png'));
  fail();
  rerender(shown('b.png'));
  await leaveDeadSpot();
  rerender(shown('a.png'));
  expect(picture().props.source).toBe('a.png');
});

test('one that fails only after the return is loaded again at once, and then no more', async () => {
  render(<Image testID="picture" source="a.png" />);
  await leaveDeadSpot();
  const sent = picture();
  fail();
  const again = picture();
  expect(again).not.toBe(sent);
  // This element began after the return, so its failure is only noted and the key stays the same.
  fail();
  expect(picture()).toBe(again);
});
