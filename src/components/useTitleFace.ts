import { useEffect, useState } from 'react';
import type { TextStyle } from 'react-native';
import { logWarn } from '@/core/log';
import { loadFace } from '@/platform/fonts';
import type { TitleFace } from '@/platform/fonts/titleFaces';

const loads: Partial<Record<TitleFace, Promise<unknown>>> = {};
const ready = new Set<TitleFace>();

/**
 * The style of a text in a face that only its own screens load. Until it is there, or without it, the phone's own bold
 * face serves.
 *
 *     <Text style={[styles.title, useTitleFace('AlimamaShuHeiTi-Bold')]}>{title}</Text>
 */
export function useTitleFace(face: TitleFace): TextStyle {
  const [isReady, setReady] = useState(ready.has(face));
  useEffect(() => {
    if (ready.has(face)) return;
    let isHere = true;
    loads[face] ??= loadFace(face);
    loads[face].then(
      () => {
        ready.add(face);
        if (isHere) setReady(true);
      },
      (error) => {
        delete loads[face];
        logWarn('[字体]', error);
      },
    );
    return () => void (isHere = false);
  }, [face]);
  // The face is bold by itself; a browser would thicken it once more.
  return isReady ? { fontFamily: face, fontWeight: 'normal' } : { fontWeight: 'bold' };
}
