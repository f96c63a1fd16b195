import IconMusic from '@tabler/icons-react-native/IconMusic';
import IconMusicOff from '@tabler/icons-react-native/IconMusicOff';
import { useSyncExternalStore } from 'react';
import { Animated, StyleSheet } from 'react-native';
import { IconButton } from '@/components/forms/IconButton';
import { useRounds } from '@/components/useRounds';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { bgmBus } from './bgmBus';

const TURN_MS = 2200;
const SIZE = getScaleWidth(24);

/** Pauses the report's music and lets it go on; it turns while there is some. */
export function PlayButton() {
  const playing = useSyncExternalStore(bgmBus.subscribe, () => bgmBus.playing);
  const spin = useRounds(TURN_MS, { runs: playing });
  const rotate = spin.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] });
  const Icon = playing ? IconMusic : IconMusicOff;
  return (
    <IconButton label={playing ? '关闭音乐' : '播放音乐'} size={SIZE} onPress={bgmBus.toggle}>
      <Animated.View style={[styles.disc, playing && { transform: [{ rotate }] }]}>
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
