/*
 * Shows a looping video with a caption on top and two buttons that start and stop it. The part
 * only holds the playing flag and passes it down, so the player stays mounted when stopped.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { LoopingVideo } from '@/components/pictures/LoopingVideo';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { publicImagePath } from '@/core/config';
import { getScaleWidth } from '@/core/scale';
import { ButtonRow } from './ButtonRow';

export function VideoSample() {
  // Starts out false, so nothing plays until the user asks for it; the poster is handed over from
  // the first render.
  const [playing, setPlaying] = useState(false);
  return (
    <>
      <ButtonRow actions={{ 播放: () => setPlaying(true), 停止: () => setPlaying(false) }} />
      <LoopingVideo
        source={`${publicImagePath}samples/highway.mp4`}
        poster={`${publicImagePath}scenes/highway.webp`}
        playing={playing}
        style={styles.video}
      >
        <Text style={styles.caption}>一路向前</Text>
      </LoopingVideo>
    </>
  );
}

const styles = StyleSheet.create({
  video: { height: getScaleWidth(180), borderRadius: getScaleWidth(8) },
  caption: { margin: getScaleWidth(12), fontSize: getScaleWidth(18), color: colors.white },
});
