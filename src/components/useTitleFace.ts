import { useEffect, useState } from 'react';
import type { TextStyle } from 'react-native';
import { logWarn } from '@/core/log';
import { loadFace } from '@/platform/fonts';
import type { TitleFace } from '@/platform/fonts/titleFaces';

const loads: Partial<Record<TitleFace, Promise<unknown>>> = {};
const ready = new Set<TitleFace>();

/** Loads a face before a text needs it. One that can't be had is asked for again by the next text. */
export const prepareFace = (face: TitleFace) =>
  (loads[face] ??= loadFace(face).then(
    () => ready.add(face),
    (error) => {
      delete loads[face];
      logWarn('[字体]', error);
    },
  ));

/**
 * The style of a text in a face that only its own screens load. Until it is there, or without it, the phone's own bold
 * face serves.
 *
 *     <Text style={[styles.title, useTitleFace('AlimamaShuHeiTi-Bold')]}>{title}</Text>
 */
export function useTitleFace(face: TitleFace): TextStyle {
  const [isReady, setReady] = useState(ready.has(face));
  useEffect(() => {
    let isHere = true;
    void prepareFace(face).then(() => {
      if (isHere) setReady(ready.has(face));
    });
    return () => void (isHere = false);
  }, [face]);
  // The face is bold by itself; a browser would thicken it once more.
  return isReady ? { fontFamily: face, fontWeight: 'normal' } : { fontWeight: 'bold' };
}
