import { useRef } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { useRounds } from '@/components/useRounds';
import { getScaleWidth } from '@/core/scale';

const WIDTH = getScaleWidth(347);
const LENGTH = getScaleWidth(106);
const DRIVE_MS = 9000;
const PAUSE_MS = 4000;

/** A truck on the road that runs through the quick entries. It takes no touches, and drives only while it is seen. */
export function PassingTruck() {
  const road = useRef<View>(null);
  const way = useRounds(DRIVE_MS, { view: road, pauseMs: PAUSE_MS });
  const translateX = way.interpolate({ inputRange: [0, 1], outputRange: [WIDTH, -LENGTH] });
  return (
    <View ref={road} style={styles.road}>
      <Animated.Image
        source={require('@/assets/images/discover/truck.png')}
        style={[styles.picture, { transform: [{ translateX }] }]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  road: { position: 'absolute', left: 0, right: 0, bottom: getScaleWidth(11), pointerEvents: 'none' },
  picture: { width: LENGTH, height: getScaleWidth(26) },
});
