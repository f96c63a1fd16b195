import { useState } from 'react';
import { Image, View, type StyleProp, type ViewStyle } from 'react-native';
import { colors } from '@/core/colors';
import { publicBaseImagePath } from '@/core/config';

interface AvatarProps {
  /** `headImage` of a user's record: an address, or a name in the picture bucket. */
  headImage?: string | null;
  size: number;
  /** The user's own picture can't be loaded. */
  onBroken?: () => void;
  style?: StyleProp<ViewStyle>;
}

export const addressOf = (headImage: string) =>
  headImage.includes('://') ? headImage : publicBaseImagePath + headImage;

/** A user's picture, or the app's own where he has none or it can't be loaded. */
export function Avatar({ headImage, size, onBroken, style }: AvatarProps) {
  const [broken, setBroken] = useState<string>();
  const own = typeof headImage === 'string' && headImage !== broken ? headImage : '';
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
        source={own ? { uri: addressOf(own) } : require('@/assets/images/my/avatar.png')}
        onError={() => {
          if (!own) return;
          setBroken(own);
          onBroken?.();
        }}
        style={{ width: size, height: size }}
      />
    </View>
  );
}
