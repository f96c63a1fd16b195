/*
 * Draws one reminder with its full title and text, and lets it be pressed only when `isJoinFiling`
 * recognises the record. For other records the same card is disabled and has no button role, so
 * `onPressJoin` isn't called.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import type { MessageRecord } from '@/api/message';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { isJoinFiling } from '@/core/joinRequests';
import { getScaleWidth } from '@/core/scale';
import { cardTitle } from './contentTitle';

interface NewsInfoCardProps {
  data: MessageRecord;
  /** Only somebody's wish to join leads on. */
  onPressJoin: () => void;
}

/** A reminder among those of its type. */
export function NewsInfoCard({ data, onPressJoin }: NewsInfoCardProps) {
  // Decides about pressing alone. The tag "待审核" looks at `appJoinVo` itself and shows while its
  // `status` is zero or missing.
  const isJoin = isJoinFiling(data);
  return (
    <Pressable
      accessibilityRole={isJoin ? 'button' : undefined}
      disabled={!isJoin}
      onPress={onPressJoin}
      style={({ pressed }) => [styles.card, pressed && styles.pressed]}
    >
      <View style={styles.head}>
        <Text style={styles.title}>{cardTitle(data)}</Text>
        {data.appJoinVo && !data.appJoinVo.status && <Text style={styles.tag}>待审核</Text>}
      </View>
      <Text style={styles.content}>{data.content}</Text>
    </Pressable>
  );
}

/**
 * The title takes all the width the tag leaves and may wrap, which keeps the tag at the right end.
 */
const styles = StyleSheet.create({
  card: {
    gap: getScaleWidth(8),
    marginTop: getScaleWidth(12),
    marginHorizontal: getScaleWidth(14),
    padding: getScaleWidth(14),
    borderRadius: getScaleWidth(10),
    backgroundColor: colors.white,
  },
  pressed: { backgroundColor: colors.panel },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: getScaleWidth(12),
  },
  title: {
    flex: 1,
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(20),
    fontWeight: 'bold',
    color: colors.text,
  },
  tag: { fontSize: getScaleWidth(12), color: colors.alarm },
  content: { fontSize: getScaleWidth(12), lineHeight: getScaleWidth(18), color: colors.textMuted },
});
