import { useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet } from 'react-native';
import { useNativeDriver } from '@/components/motion';
import { useIsInFront } from '@/core/inFront';
import { getScaleWidth } from '@/core/scale';

const LENGTH = getScaleWidth(106);
const DRIVE_MS = 9000;
const PAUSE_MS = 4000;

/** A truck on the road that runs through the quick entries. It takes no touches, and drives only while it is seen. */
export function PassingTruck() {
  const isInFront = useIsInFront();
  const [way] = useState(() => new Animated.Value(0));
  useEffect(() => {
    if (!isInFront) return;
    const drive = Animated.loop(
      Animated.sequence([
        Animated.timing(way, { toValue: 1, duration: DRIVE_MS, easing: Easing.linear, useNativeDriver }),
        Animated.delay(PAUSE_MS),
      ]),
    );
    drive.start();
    return () => drive.stop();
  }, [isInFront, way]);

  const translateX = way.interpolate({ inputRange: [0, 1], outputRange: [getScaleWidth(347), -LENGTH] });
  return (
    <Animated.View pointerEvents="none" style={[styles.truck, { transform: [{ translateX }] }]}>
      <Animated.Image source={require('@/assets/images/discover/truck.png')} style={styles.picture} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  truck: { position: 'absolute', left: 0, bottom: getScaleWidth(11) },
  picture: { width: LENGTH, height: getScaleWidth(26) },
});
