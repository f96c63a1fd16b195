/*
 * Shows and switches the state that `bgmBus` holds, without touching the player itself. A press
 * changes the bus, and the bus tells this button and the player's follower alike, so a pause that
 * comes from elsewhere shows here too.
 */
import IconMusic from '@tabler/icons-react-native/IconMusic';
import IconMusicOff from '@tabler/icons-react-native/IconMusicOff';
import { useSyncExternalStore } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { IconButton } from '@/components/forms/IconButton';
import { useRounds } from '@/components/useRounds';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { bgmBus } from './bgmBus';

const TURN_MS = 2200;
const SIZE = getScaleWidth(24);

/** Pauses the report's music and lets it go on; it turns while there is some. */
export function PlayButton() {
  // The snapshot is a plain boolean, so an event that repeats the same value causes no new render.
  const playing = useSyncExternalStore(bgmBus.subscribe, () => bgmBus.playing);
  return (
    <IconButton label={playing ? '关闭音乐' : '播放音乐'} size={SIZE} onPress={bgmBus.toggle}>
      {playing ? <TurningDisc /> : <Disc Icon={IconMusicOff} />}
    </IconButton>
  );
}

/** Made anew after each pause, since it begins upright. */
function TurningDisc() {
  // A quarter of a round gives 90 degrees. The end at 360 looks like the start at 0, so rounds
  // join without a jump.
  const rotate = useRounds(TURN_MS).interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] });
  return (
    <Animated.View style={{ transform: [{ rotate }] }}>
      <Disc Icon={IconMusic} />
    </Animated.View>
  );
}

/**
 * Shared by both states, so the ring keeps its size and place when the icon changes.
 */
const Disc = ({ Icon }: { Icon: typeof IconMusic }) => (
  <View style={styles.disc}>
    <Icon size={getScaleWidth(14)} strokeWidth={2} color={colors.white} />
  </View>
);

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
