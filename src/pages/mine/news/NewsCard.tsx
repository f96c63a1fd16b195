/*
 * Draws one message as a card that is a single button from edge to edge; the row at its foot is
 * only a drawing and has no press of its own. The title and the time come from helpers shared by
 * way of the news folder, and what happens on a press is up to the caller. The unread dot needs
 * `isRead` to be exactly 0, so a record without that field shows none.
 */
import IconChevronRight from '@tabler/icons-react-native/IconChevronRight';
import { Pressable, StyleSheet, View } from 'react-native';
import type { MessageRecord } from '@/api/message';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { cardTitle } from './contentTitle';
import { formatMessageTime } from './messageTimes';

/** A message among others. */
export const NewsCard = ({ data, onPress }: { data: MessageRecord; onPress: () => void }) => (
  <Pressable
    accessibilityRole="button"
    onPress={onPress}
    style={({ pressed }) => [styles.card, pressed && styles.pressed]}
  >
    <View style={styles.head}>
      <Text style={styles.title} numberOfLines={1}>
        {cardTitle(data)}
      </Text>
      {data.isRead === 0 && <View style={styles.dot} accessibilityLabel="未读" />}
      <Text style={styles.time}>{formatMessageTime(data.time)}</Text>
    </View>
    <Text style={styles.content}>{data.content}</Text>
    <View style={styles.more}>
      <Text style={styles.moreText}>查看详情</Text>
      <IconChevronRight size={getScaleWidth(16)} strokeWidth={1.5} color={colors.textPlaceholder} />
    </View>
  </Pressable>
);

/**
 * The time's automatic left margin pushes it to the right end, and a long title gives way and is
 * cut to one line. The dot's bottom margin lifts it: 5 and 8 make a box of 13, centred in the row,
 * so the dot's middle lies 4 above the row's. There is no bottom padding because the last row
 * closes the card.
 */
const styles = StyleSheet.create({
  card: {
    marginTop: getScaleWidth(12),
    marginHorizontal: getScaleWidth(14),
    paddingTop: getScaleWidth(14),
    paddingHorizontal: getScaleWidth(14),
    borderRadius: getScaleWidth(10),
    backgroundColor: colors.white,
  },
  pressed: { backgroundColor: colors.panel },
  head: { flexDirection: 'row', alignItems: 'center' },
  title: {
    flexShrink: 1,
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(20),
    fontWeight: 'bold',
    color: colors.text,
  },
  dot: {
    width: getScaleWidth(5),
    height: getScaleWidth(5),
    marginLeft: getScaleWidth(4),
    marginBottom: getScaleWidth(8),
    borderRadius: getScaleWidth(2.5),
    backgroundColor: '#F00',
  },
  time: {
    marginLeft: 'auto',
    paddingLeft: getScaleWidth(12),
    fontSize: getScaleWidth(12),
    color: colors.textFaint,
  },
  content: {
    marginVertical: getScaleWidth(8),
    fontSize: getScaleWidth(12),
    lineHeight: getScaleWidth(18),
    color: colors.textMuted,
  },
  more: {
    height: getScaleWidth(40),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.shadow,
  },
  moreText: { fontSize: getScaleWidth(12), color: colors.text },
});
