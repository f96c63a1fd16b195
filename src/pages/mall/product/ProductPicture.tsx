import type { ImageStyle } from 'expo-image';
import type { StyleProp } from 'react-native';
import { Image } from '@/components/pictures/Image';
import { publicImagePath } from '@/core/config';

const standard = `${publicImagePath}empty/normal.png`;

/** A gift's picture, cropped to its place. */
export const ProductPicture = ({ uri = standard, style }: { uri?: string; style: StyleProp<ImageStyle> }) => (
  // A list reuses its cards: the last gift's picture must not stand over the next one's name.
  <Image source={{ uri }} recyclingKey={uri} style={style} contentFit="cover" />
);
