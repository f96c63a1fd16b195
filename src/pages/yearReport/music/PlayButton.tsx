import IconMusic from '@tabler/icons-react-native/IconMusic';
import IconMusicOff from '@tabler/icons-react-native/IconMusicOff';
import { useEffect, useState, useSyncExternalStore } from 'react';
import { Animated, Easing, StyleSheet } from 'react-native';
import { IconButton } from '@/components/forms/IconButton';
import { useNativeDriver } from '@/components/motion';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { bgmBus } from './bgmBus';

const TURN_MS = 2200;
const SIZE = getScaleWidth(24);

/** Pauses the report's music and lets it go on; it turns while there is some. */
export function PlayButton() {
  const playing = useSyncExternalStore(bgmBus.subscribe, () => bgmBus.playing);
  const [spin] = useState(() => new Animated.Value(0));

  useEffect(() => {
    if (!playing) return;
    const turning = Animated.loop(
      Animated.timing(spin, { toValue: 1, duration: TURN_MS, easing: Easing.linear, useNativeDriver }),
    );
    turning.start();
    return () => {
      turning.stop();
      spin.setValue(0);
    };
  }, [playing, spin]);

  const rotate = spin.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] });
  const Icon = playing ? IconMusic : IconMusicOff;
  return (
    <IconButton label={playing ? '关闭音乐' : '播放音乐'} size={SIZE} onPress={bgmBus.toggle}>
      <Animated.View style={[styles.disc, { transform: [{ rotate }] }]}>
        <Icon size={getScaleWidth(14)} strokeWidth={2} color={colors.white} />
      </Animated.View>
    </IconButton>
  );
}

const styles = StyleSheet.create({
  disc: {
    width: SIZE,
    height: SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: getScaleWidth(1.5),
    borderColor: colors.white,
    borderRadius: SIZE / 2,
  },
});
