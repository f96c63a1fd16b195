/*
 * Checks that a button left alone changes to the face for its edge after the delay, and that a
 * press still reaches its handler.
 */
import 'react-native-gesture-handler/jestSetup';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { FloatButton } from './FloatButton';
import { Text } from '@/components/Text';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const wait = (ms: number) => act(() => jest.advanceTimersByTime(ms));

// One face can't serve two edges, so the third row keeps the full button.
it.each([
  ['bottomLeft', ['左', '右'], '左'],
  ['topRight', ['左', '右'], '右'],
  ['bottomLeft', ['左'], '助手'],
] as const)('%s with the faces %j rests as %s', (position, faces, tucked) => {
  const onPress = jest.fn();
  render(
    <FloatButton
      label="AI助手"
      position={position}
      customActionButton={() => <Text>助手</Text>}
      customActionButtonInner={() => faces.map((face) => <Text key={face}>{face}</Text>)}
      onPress={onPress}
    />,
  );
  // 1900 ms stays short of the 2000 ms delay; 200 more pass it.
  wait(1900);
  expect(screen.getByText('助手')).toBeTruthy();
  wait(200);
  expect(screen.getByText(tucked)).toBeTruthy();
  fireEvent.press(screen.getByLabelText('AI助手'));
  expect(onPress).toHaveBeenCalledTimes(1);
});
