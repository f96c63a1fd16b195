import { View, type StyleProp, type ViewStyle } from 'react-native';
import { Image } from '@/components/pictures/Image';
import { colors } from '@/core/colors';
import { publicBaseImagePath } from '@/core/config';

interface AvatarProps {
  /** `headImage` of a user's record: an address, or a name in the picture bucket. */
  headImage?: string | null;
  size: number;
  style?: StyleProp<ViewStyle>;
}

const STANDARD = require('@/assets/images/my/avatar.png');

export const addressOf = (headImage: string) =>
  headImage.includes('://') ? headImage : publicBaseImagePath + headImage;

/** A user's picture, or the app's own where he has none or it can't be loaded. */
export function Avatar({ headImage, size, style }: AvatarProps) {
  return (
    <View
      style={[
        {
          width: size,
          height: size,
          borderRadius: size / 2,
          overflow: 'hidden',
          backgroundColor: colors.line,
        },
        style,
      ]}
    >
      <Image
        source={headImage ? { uri: addressOf(headImage) } : STANDARD}
        substitute={STANDARD}
        style={{ width: size, height: size }}
      />
    </View>
  );
}
