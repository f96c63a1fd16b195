/*
 * Draws the head of the mall tab: a backdrop from the store, and at its foot a card with the
 * points balance and two shortcuts. Points and backdrop are read from their models, so the panel
 * redraws as they change and loads nothing itself. Each press goes through useEntry, which
 * supplies the navigation.
 */
import IconClipboardList from '@tabler/icons-react-native/IconClipboardList';
import IconListDetails from '@tabler/icons-react-native/IconListDetails';
import { ImageBackground, Pressable, StyleSheet, View } from 'react-native';
import { useEntry } from '@/account/useEntry';
import { Image } from '@/components/pictures/Image';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { useModel } from '@/store/createModel';
import { pointsModel } from '@/store/models/pointsModel';
import { resourceModel } from '@/store/models/resourceModel';

/** What the user has to spend, and where it went. */
export function MallTopPanel({ height }: { height: number }) {
  const entry = useEntry();
  // Only a missing balance becomes dashes; a balance of 0 is shown as 0.
  const points = useModel(pointsModel, (state) => state.points ?? '--');
  const backdrop = useModel(resourceModel, (state) => state.R_PointsMall_Bg);

  // Builds a press handler and does not navigate yet, which is why it can be called while
  // rendering.
  const open = (screen: 'MineCredits' | 'ExchangeRecords') =>
    entry((navigation) => navigation.navigate(screen));
  const entries = [
    { text: '兑换记录', Icon: IconClipboardList, onPress: open('ExchangeRecords') },
    { text: '积分明细', Icon: IconListDetails, onPress: open('MineCredits') },
  ];

  // The height comes from the page and decides where the tabs below begin: 298 and 44 design units
  // plus the top inset. After a scroll of 298 the tabs therefore touch the lower edge of the title
  // bar, so the panel must keep exactly this height.
  return (
    <View style={[styles.panel, { height }]}>
      <Image source={{ uri: backdrop }} style={StyleSheet.absoluteFill} contentFit="cover" />
      <ImageBackground source={require('@/assets/images/mall/points_card.png')} style={styles.card}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={`我的积分 ${points}`}
          onPress={open('MineCredits')}
          style={({ pressed }) => [styles.balance, pressed && styles.pressed]}
        >
          <Text style={styles.label}>我的积分</Text>
          <Text style={styles.points} numberOfLines={1} adjustsFontSizeToFit>
            {points}
          </Text>
        </Pressable>
        {entries.map(({ text, Icon, onPress }) => (
          <Pressable
            key={text}
            accessibilityRole="button"
            onPress={onPress}
            style={({ pressed }) => [styles.entry, pressed && styles.pressed]}
          >
            <Icon size={getScaleWidth(24)} strokeWidth={1.5} color={colors.text} />
            <Text style={styles.entryText}>{text}</Text>
          </Pressable>
        ))}
      </ImageBackground>
    </View>
  );
}

/**
 * Of the card's 347 units, 8 are right padding and the two entries take 76 each, which leaves 187
 * for the balance. Less its left padding of 20, the number has 167, and a longer one shrinks to
 * fit its single line.
 */
const styles = StyleSheet.create({
  panel: { justifyContent: 'flex-end', alignItems: 'center' },
  card: {
    width: getScaleWidth(347),
    height: getScaleWidth(92),
    flexDirection: 'row',
    alignItems: 'stretch',
    paddingRight: getScaleWidth(8),
  },
  balance: { flex: 1, justifyContent: 'center', paddingLeft: getScaleWidth(20) },
  pressed: { opacity: 0.6 },
  label: { fontSize: getScaleWidth(13), color: colors.textMuted },
  points: {
    marginTop: getScaleWidth(2),
    fontFamily: 'D-DIN-PRO-Bold',
    fontSize: getScaleWidth(32),
    lineHeight: getScaleWidth(38),
    color: colors.text,
  },
  entry: {
    width: getScaleWidth(76),
    alignItems: 'center',
    justifyContent: 'center',
    gap: getScaleWidth(6),
  },
  entryText: { fontSize: getScaleWidth(12), color: colors.text },
});
