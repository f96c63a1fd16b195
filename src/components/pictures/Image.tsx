import { Image as ExpoImage, type ImageProps as ExpoImageProps } from 'expo-image';
import { useEffect, useState } from 'react';
import { cloudReturns, onSecondChance } from '@/core/reachability';

/** Has a picture that couldn't be had loaded again when the cloud is back: with another `key` it begins anew. */
export function usePictureLoad(source: unknown) {
  const [load, setLoad] = useState<{ key: number; lost?: string }>(() => ({ key: cloudReturns() }));
  // One that was lost before the last return may have given way to another picture then.
  const isLost =
    load.lost !== undefined && load.lost === JSON.stringify(source) && load.key === cloudReturns();
  const begin = () => setLoad({ key: cloudReturns() });
  useEffect(() => (isLost ? onSecondChance(begin) : undefined), [isLost]);
  const fail = () => {
    // The cloud has come back while the picture was on its way.
    if (cloudReturns() > load.key) begin();
    else setLoad({ ...load, lost: JSON.stringify(source) });
  };
  return { key: load.key, isLost, fail };
}

export interface ImageProps extends Omit<ExpoImageProps, 'onError'> {
  /** A picture of the app's own, for as long as the other one can't be had. */
  substitute?: number;
}

/**
 * A picture that phones keep. Only one with a label is read aloud: a browser would spell out the others' addresses.
 */
export function Image({ source, substitute, ...props }: ImageProps) {
  const { key, isLost, fail } = usePictureLoad(source);
  return (
    <ExpoImage
      key={key}
      accessible={!!props.accessibilityLabel}
      accessibilityLabel=""
      {...props}
      source={isLost && substitute ? substitute : source}
      onError={isLost ? undefined : fail}
    />
  );
}
