import { useEffect, useRef, useState, type ReactNode } from 'react';
import { Animated, StyleSheet, View, type GestureResponderEvent } from 'react-native';
import { useNativeDriver } from '@/components/motion';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

/** A pull this long asks for a refresh, and so far down the content stays while it runs. */
export const customDistance = getScaleWidth(39);

interface PullToRefreshProps {
  refreshing: boolean;
  /** Sets `refreshing` at once: the content stays where it was let go until then. */
  onRefresh: () => void;
  /** Something that doesn't scroll itself; lists have a refresh of their own. */
  children: ReactNode;
}

/** Pulls down what stands in an empty list's place, one to one with the finger. */
export function PullToRefresh({ refreshing, onRefresh, children }: PullToRefreshProps) {
  const [offset] = useState(() => new Animated.Value(0));
  const [isReturning, setReturning] = useState(false);
  const [wasRefreshing, setWasRefreshing] = useState(refreshing);
  const from = useRef(0);
  if (refreshing !== wasRefreshing) {
    setWasRefreshing(refreshing);
    setReturning(!refreshing);
  }

  useEffect(() => {
    const move = glide(offset, refreshing ? customDistance : 0, refreshing ? 150 : 250);
    move.start(({ finished }) => finished && setReturning(false));
    return () => move.stop();
  }, [refreshing, offset]);

  const isFree = () => !refreshing;
  const pullOf = ({ nativeEvent }: GestureResponderEvent) => nativeEvent.pageY - from.current;
  const back = () => glide(offset, 0, 250).start();
  const moved = { transform: [{ translateY: offset }] };
  return (
    <View
      // The first move may already be a long one: what counts is where the finger came down.
      onStartShouldSetResponderCapture={({ nativeEvent }) => {
        from.current = nativeEvent.pageY;
        return false;
      }}
      onMoveShouldSetResponder={isFree}
      onMoveShouldSetResponderCapture={isFree}
      onResponderTerminationRequest={() => false}
      onResponderMove={(event) => offset.setValue(Math.max(0, pullOf(event)))}
      onResponderRelease={(event) => (pullOf(event) >= customDistance ? onRefresh() : back())}
      onResponderTerminate={back}
      style={styles.area}
    >
      <Animated.View style={[styles.content, moved]}>{children}</Animated.View>
      <Animated.View style={[styles.head, moved]}>
        {refreshing ? <Title text="加载中" /> : !isReturning && <PullTitle offset={offset} />}
      </Animated.View>
    </View>
  );
}

const glide = (offset: Animated.Value, toValue: number, duration: number) =>
  Animated.timing(offset, { toValue, duration, useNativeDriver });

/** Draws itself anew only when the pull gets long enough. */
function PullTitle({ offset }: { offset: Animated.Value }) {
  const [side, setSide] = useState(-1);
  useEffect(() => {
    const listener = offset.addListener(({ value }) => setSide(Math.sign(value - customDistance)));
    return () => offset.removeListener(listener);
  }, [offset]);
  return side !== 0 && <Title text={side < 0 ? '下拉刷新' : '释放加载'} />;
}

const Title = ({ text }: { text: string }) => <Text style={styles.title}>{text}</Text>;

const HEAD = customDistance - getScaleWidth(20);

const styles = StyleSheet.create({
  area: { flex: 1, overflow: 'hidden' },
  content: { flex: 1 },
  head: { position: 'absolute', top: -HEAD, left: 0, right: 0, height: HEAD, alignItems: 'center' },
  title: { fontSize: getScaleWidth(13), fontWeight: '500', color: colors.text },
});
