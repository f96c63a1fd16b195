import { act, render, screen } from '@testing-library/react-native';
import { Animated, StyleSheet } from 'react-native';
import { Text } from '@/components/Text';
import { FadingBar, usePassed } from './FadingBar';

function Title({ offset }: { offset: Animated.Value }) {
  return <Text>{usePassed(offset, 215) ? '活动介绍' : ''}</Text>;
}

test.each([
  [0, 0, ''],
  [79, 0, ''],
  [80, 80 / 300, ''],
  [214, 214 / 300, ''],
  [215, 1, '活动介绍'],
  [900, 1, '活动介绍'],
])('over a page scrolled by %i the ground is white by %f', (y, white, title) => {
  const offset = new Animated.Value(0);
  render(
    <FadingBar offset={offset} clearTo={80} fullAt={300} whiteFrom={215}>
      <Title offset={offset} />
    </FadingBar>,
  );
  act(() => offset.setValue(y));
  const [ground] = screen.root.children as (typeof screen.root)[];
  const { opacity } = StyleSheet.flatten(ground.props.style);
  // An animated value writes itself as its number.
  expect(Number(JSON.stringify(opacity))).toBeCloseTo(white, 3);
  expect(screen.getByText(title)).toBeTruthy();
});
