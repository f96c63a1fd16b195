/*
 * Fills the window with a start picture, counts down and then resets the navigation to Home. The
 * skip button does the same at once, while the details button replaces the stack with the routes
 * that detailStack gives. Leaving in any of these ways unmounts the screen, which clears the
 * timer.
 */
import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Text } from '@/components/Text';
import { Image } from '@/components/pictures/Image';
import { colors } from '@/core/colors';
import { resetToHome, type ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { getToken } from '@/core/session';
import { appShell } from '@/platform/appShell';
import { detailStack } from './adDetails';

/**
 * Used when there is data but its recommend names no time.
 */
const SHOWN_S = 5;

/** The start picture on the way to Home. */
export default function Ads({ navigation, route }: ScreenProps<'Ads'>) {
  const data = route.params?.data;
  // Defaults apply to undefined only: a given time is kept, data without one gives 5, and no data
  // at all gives 0.
  const { image, time = data ? SHOWN_S : 0 } = data?.recommend ?? {};
  const [left, setLeft] = useState(time);
  const { width, height } = useWindowDimensions();
  const { top } = useSafeAreaInsets();

  // An effect runs after the first commit, so the splash gives way to a screen that is already
  // mounted.
  useEffect(() => appShell.hideSplash(), []);
  useEffect(() => {
    // Counted in a local variable because the interval's closure would keep seeing the first
    // render's `left`. From 5 the ticks give 4, 3, 2, 1, 0, and the fifth one leaves. From 0,
    // Math.max holds it at 0, so the first tick leaves after one second.
    let seconds = time;
    const timer = setInterval(() => {
      seconds = Math.max(0, seconds - 1);
      setLeft(seconds);
      if (seconds > 0) return;
      // Cleared before the reset, so no further tick can reset the navigation a second time.
      clearInterval(timer);
      resetToHome(navigation);
    }, 1000);
    return () => clearInterval(timer);
  }, [navigation, time]);

  // Without a token, or without routes for this data, the press does nothing and the countdown
  // goes on. With three routes the index is 2, so the last one is shown and going back leads
  // through the two below it.
  const openDetails = async () => {
    if (!(await getToken())) return;
    const routes = data && detailStack(data, navigation.getState().routeNames);
    if (routes) navigation.reset({ index: routes.length - 1, routes });
  };

  return (
    <View style={styles.page}>
      <Image source={{ uri: image }} style={{ width, height }} contentFit="fill" />
      <Pressable
        accessibilityRole="button"
        hitSlop={getScaleWidth(10)}
        onPress={() => resetToHome(navigation)}
        style={[styles.pill, styles.skip, { top: top + getScaleWidth(16) }]}
      >
        <Text style={styles.text}>{left} 跳过</Text>
      </Pressable>
      <Pressable
        accessibilityRole="button"
        onPress={openDetails}
        style={[styles.pill, styles.details, { bottom: (getScaleWidth(32) * height) / 812 }]}
      >
        <Text style={[styles.text, styles.detailsText]}>查看详情</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.page },
  pill: {
    position: 'absolute',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(5, 22, 31, 0.7)',
  },
  skip: {
    right: getScaleWidth(16),
    minWidth: getScaleWidth(68),
    height: getScaleWidth(30),
    paddingHorizontal: getScaleWidth(12),
    borderRadius: getScaleWidth(15),
  },
  details: {
    alignSelf: 'center',
    width: getScaleWidth(200),
    height: getScaleWidth(48),
    borderRadius: getScaleWidth(24),
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.6)',
  },
  text: { color: colors.white, fontSize: getScaleWidth(13), fontVariant: ['tabular-nums'] },
  detailsText: { fontSize: getScaleWidth(16) },
});
