/*
 * Draws one large button with two faces: the sample with a plus badge and the text below it, or,
 * once there is an address, the picture taken. It keeps no state: the caller takes the picture on
 * `onPress`, uploads it and hands back `picture` and `busy`. The busy layer comes last, so it lies
 * over whichever face is shown.
 */
import IconPlus from '@tabler/icons-react-native/IconPlus';
import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { BusyLayer } from '@/components/page/BusyLayer';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { Image, type ImageProps } from './Image';

interface PhotoTileProps {
  /** What to take. */
  text: string;
  /** Shows how it looks, until it has been taken. */
  sample: ImageProps['source'];
  /** Address of the picture taken, empty without one. */
  picture: string;
  /** Its upload runs. */
  busy: boolean;
  /**
   * Blocks the press. `busy` does not set this by itself.
   */
  disabled?: boolean;
  onPress: () => void;
  /**
   * Comes after the tile's own style and so overrides its size and margin; the fading of a pressed
   * tile comes later still.
   */
  style?: StyleProp<ViewStyle>;
  /**
   * For the picture taken, not for the sample.
   */
  pictureStyle?: ImageProps['style'];
}

/** Takes the photo of a document and shows it. */
export function PhotoTile({
  text,
  sample,
  picture,
  busy,
  disabled,
  onPress,
  style,
  pictureStyle,
}: PhotoTileProps) {
  // The button carries the text as its name on both faces. The pictures inside have no label and
  // are not read aloud, so the tile keeps its name when the visible text has given way to the
  // photo.
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={text}
      aria-busy={busy}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [styles.tile, style, pressed && styles.pressed]}
    >
      {picture ? (
        <Image
          source={{ uri: picture }}
          style={[styles.picture, pictureStyle]}
          contentFit="fill"
          // The cache would keep the user's papers beyond his sign-out.
          cachePolicy="none"
        />
      ) : (
        <>
          <View style={styles.sample}>
            <Image source={sample} style={StyleSheet.absoluteFill} />
            <LinearGradient colors={[colors.sky, colors.blue]} style={styles.badge}>
              <IconPlus size={getScaleWidth(26)} strokeWidth={2} color={colors.white} />
            </LinearGradient>
          </View>
          <Text style={styles.text}>{text}</Text>
        </>
      )}
      {busy && <BusyLayer />}
    </Pressable>
  );
}

/**
 * The sample takes the height that the text leaves. The badge's radius is half its side, 24 of 48,
 * which makes it a circle, and its hidden overflow cuts the gradient to it.
 */
const styles = StyleSheet.create({
  tile: {
    width: getScaleWidth(347),
    height: getScaleWidth(190),
    marginBottom: getScaleWidth(12),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.blueTint,
    overflow: 'hidden',
  },
  pressed: { opacity: 0.85 },
  picture: { width: '100%', height: '100%' },
  sample: { width: '100%', flex: 1, alignItems: 'center', justifyContent: 'center' },
  badge: {
    width: getScaleWidth(48),
    height: getScaleWidth(48),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(24),
    overflow: 'hidden',
  },
  // Below the sample, which has texts of its own.
  text: {
    width: '100%',
    paddingVertical: getScaleWidth(8),
    paddingHorizontal: getScaleWidth(12),
    backgroundColor: colors.white,
    fontSize: getScaleWidth(13),
    lineHeight: getScaleWidth(18),
    textAlign: 'center',
    color: colors.text,
  },
});
