/*
 * Draws the card that opens the user's fleet. A press passes from the handler of useEntry to the
 * run of useAction, which starts openFleet with the navigation it was given. While that is under
 * way, busy shows a spinner and tells a screen reader so.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { ActivityIndicator, Pressable, StyleSheet } from 'react-native';
import { useEntry } from '@/account/useEntry';
import { openFleet } from '@/components/people/openFleet';
import { Image } from '@/components/pictures/Image';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { useAction } from '@/core/useAction';
import { useModel } from '@/store/createModel';
import { resourceModel } from '@/store/models/resourceModel';
import { entryTexts } from './entryTexts';

/** Leads to the user's fleet. */
export function ItemMotorcadeRender() {
  const picture = useModel(resourceModel, (pictures) => pictures.R_Service_Motorcade);
  // One flag for both signs of waiting, so what is seen and what is read out can't disagree.
  const { busy, run } = useAction();
  const entry = useEntry();
  // Order decides what covers what: the gradient lies at the bottom, then the texts and the
  // picture, and the spinner on top.
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel="前往车队服务中心"
      aria-busy={busy}
      onPress={entry((navigation) => run(() => openFleet(navigation), { asks: true, failed: '请求出错' }))}
      style={({ pressed }) => [styles.card, pressed && styles.pressed]}
    >
      <LinearGradient colors={['#DCE9FF', '#F3F7FF']} style={StyleSheet.absoluteFill} />
      <Text style={entryTexts.title}>前往车队服务中心</Text>
      <Text style={entryTexts.text}>点击查看车队信息</Text>
      <Image source={{ uri: picture }} style={styles.picture} contentFit="contain" />
      {busy && <ActivityIndicator size="small" color={colors.blue} style={styles.busy} />}
    </Pressable>
  );
}

/**
 * The picture reaches 12 + 168 = 180 up from the bottom, which leaves 72 of the 252 for the texts
 * above it. The section in ServiceRecycler is 264 high, so 12 remain as a gap below the card.
 */
const styles = StyleSheet.create({
  card: {
    height: getScaleWidth(252),
    padding: getScaleWidth(18),
    borderRadius: getScaleWidth(8),
    overflow: 'hidden',
  },
  pressed: { opacity: 0.85 },
  picture: {
    position: 'absolute',
    right: getScaleWidth(14),
    bottom: getScaleWidth(12),
    width: getScaleWidth(262),
    height: getScaleWidth(168),
  },
  busy: { position: 'absolute', top: getScaleWidth(14), right: getScaleWidth(14) },
});
