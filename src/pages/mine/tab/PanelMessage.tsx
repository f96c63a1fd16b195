import IconChevronRight from '@tabler/icons-react-native/IconChevronRight';
import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { useTicks } from '@/components/useTicks';
import { DataBus, DataBusType } from '@/core/bus';
import { colors } from '@/core/colors';
import { logError } from '@/core/log';
import { getScaleWidth } from '@/core/scale';
import { useOnFocus } from '@/core/useOnFocus';
import { NewsTask, type UnreadSummary } from '@/services/newsTask';
import { formatMessageTime } from '../news/messageTimes';

/** What the poll has found last: the tab's badge counts the same. */
function useUnread() {
  const [unread, setUnread] = useState<UnreadSummary>({ data: [], count: 0 });
  useEffect(() => {
    const subscription = DataBus.subscribe<UnreadSummary | undefined>({
      type: DataBusType.ON_NEWS_UNREAD_MESSAGE,
      callback: ({ value }) => value && setUnread(value),
    });
    return subscription.unsubscribe;
  }, []);
  useOnFocus(() => void NewsTask.getMessageTypes().catch((error) => logError('[未读消息]', error)));
  return unread;
}

/** The newest messages that the user hasn't read, and the way to all. */
export function PanelMessage({ onPress }: { onPress: () => void }) {
  const { data, count } = useUnread();
  useTicks(60000);
  return (
    <View style={styles.panel}>
      <Pressable
        accessibilityRole="button"
        onPress={onPress}
        style={({ pressed }) => [styles.head, pressed && styles.pressed]}
      >
        <Text style={styles.title}>消息中心</Text>
        {count > 0 && (
          <View style={styles.unread}>
            <Text style={styles.count}>{count}未读</Text>
            <View style={styles.dot} />
          </View>
        )}
        <IconChevronRight size={getScaleWidth(18)} strokeWidth={1.5} color={colors.textPlaceholder} />
      </Pressable>
      {data.map(({ id, content, createTime }) => (
        <View key={id} style={styles.row}>
          <Text style={styles.content} numberOfLines={1}>
            {content}
          </Text>
          <Text style={styles.time}>{formatMessageTime(createTime)}</Text>
        </View>
      ))}
      {data.length > 0 && <View style={styles.foot} />}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { borderRadius: getScaleWidth(12), backgroundColor: colors.white, overflow: 'hidden' },
  head: {
    height: getScaleWidth(48),
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(6),
    paddingLeft: getScaleWidth(14),
    paddingRight: getScaleWidth(10),
  },
  pressed: { backgroundColor: colors.panel },
  title: { flex: 1, fontSize: getScaleWidth(15), fontWeight: '500', color: colors.text },
  unread: { flexDirection: 'row', gap: getScaleWidth(2) },
  count: { fontSize: getScaleWidth(13), fontVariant: ['tabular-nums'], color: colors.textLabel },
  dot: {
    width: getScaleWidth(6),
    height: getScaleWidth(6),
    borderRadius: getScaleWidth(3),
    backgroundColor: colors.red,
  },
  row: {
    height: getScaleWidth(32),
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(12),
    paddingHorizontal: getScaleWidth(14),
  },
  content: { flex: 1, fontSize: getScaleWidth(13), color: colors.textMuted },
  time: { fontSize: getScaleWidth(12), color: colors.textFaint },
  foot: { height: getScaleWidth(8) },
});
