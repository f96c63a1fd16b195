import { Image as ExpoImage, type ImageProps } from 'expo-image';

/** A picture that phones keep. Only one with a label is read aloud: a browser would spell out the others' addresses. */
export const Image = (props: ImageProps) => (
  <ExpoImage accessible={!!props.accessibilityLabel} accessibilityLabel="" {...props} />
);
