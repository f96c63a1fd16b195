import { createContext, use, useEffect, useSyncExternalStore } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { Image } from '@/components/pictures/Image';
import { getScaleWidth } from '@/core/scale';
import { createPictureSizes, type PictureSizes } from './pictureSizes';

interface Pictures {
  sizes: PictureSizes;
  /** Shows one over the whole screen. */
  open: (address: string) => void;
}

/** What the chat keeps for the pictures of its answers. */
export const PicturesContext = createContext<Pictures>({ sizes: createPictureSizes(), open: () => {} });

interface PictureProps {
  address: string;
  label: string;
  onLongPress?: () => void;
}

export function Picture({ address, label, onLongPress }: PictureProps) {
  const { sizes, open } = use(PicturesContext);
  useSyncExternalStore(sizes.redraw.on, sizes.version);
  // With every drawing: one that could not be measured is tried again.
  useEffect(() => void sizes.prepare(address));
  const size = sizes.of(address);
  return (
    <Pressable
      accessibilityRole="imagebutton"
      accessibilityLabel={label || '图片'}
      onPress={() => open(address)}
      onLongPress={onLongPress}
      style={({ pressed }) => [styles.picture, size, pressed && styles.pressed]}
    >
      <Image source={{ uri: address }} style={size} cachePolicy="memory-disk" />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  picture: { marginTop: getScaleWidth(8) },
  pressed: { opacity: 0.8 },
});
