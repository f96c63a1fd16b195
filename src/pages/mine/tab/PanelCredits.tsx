import { Image, ImageBackground, Pressable, StyleSheet } from 'react-native';
import { useEntry } from '@/account/useEntry';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { useModel } from '@/store/createModel';
import { pointsModel } from '@/store/models/pointsModel';
import { GradientText } from './GradientText';

/** The user's points, and the way to earning some today. */
export function PanelCredits() {
  const entry = useEntry();
  const points = useModel(pointsModel, (state) => state.points ?? '--');
  return (
    <ImageBackground
      source={require('@/assets/images/my/credits.webp')}
      style={styles.panel}
      imageStyle={styles.ground}
    >
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`我的积分 ${points}`}
        onPress={entry((navigation) => navigation.navigate('MineCredits'))}
        style={({ pressed }) => [styles.balance, pressed && styles.pressed]}
      >
        <Image source={require('@/assets/images/my/credits_label.png')} style={styles.label} />
        <Image source={require('@/assets/images/my/coin.png')} style={styles.coin} />
        <Text style={styles.points} numberOfLines={1}>
          积分 | {points}
        </Text>
      </Pressable>
      <GradientText onPress={entry((navigation) => navigation.navigate('CheckIn'))} />
    </ImageBackground>
  );
}

const styles = StyleSheet.create({
  panel: {
    width: '100%',
    height: getScaleWidth(52),
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: getScaleWidth(14),
    gap: getScaleWidth(8),
  },
  // Of the panel's own width it would get, on phones, what the padding leaves.
  ground: { width: 'auto', borderRadius: getScaleWidth(12) },
  balance: {
    flex: 1,
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(6),
  },
  pressed: { opacity: 0.7 },
  label: { width: getScaleWidth(66), height: getScaleWidth(20), marginRight: getScaleWidth(6) },
  coin: { width: getScaleWidth(18), height: getScaleWidth(18) },
  points: {
    flex: 1,
    fontSize: getScaleWidth(14),
    fontWeight: '500',
    fontVariant: ['tabular-nums'],
    color: colors.white,
  },
});
