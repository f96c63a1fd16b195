import type { ImageProps } from 'expo-image';
import { useEffect, useState } from 'react';
import { onSecondChance } from '@/core/reachability';
import { Image } from './Image';

/** A picture from the cloud: one that couldn't be had is loaded again when the cloud is back. */
export function CloudImage(props: ImageProps) {
  const [tries, setTries] = useState(0);
  const [hasFailed, setFailed] = useState(false);
  useEffect(() => {
    if (!hasFailed) return;
    return onSecondChance(() => {
      setFailed(false);
      setTries((before) => before + 1);
    });
  }, [hasFailed]);
  return <Image key={tries} {...props} onError={() => setFailed(true)} />;
}
