import IconCalendarEvent from '@tabler/icons-react-native/IconCalendarEvent';
import IconMapPin from '@tabler/icons-react-native/IconMapPin';
import IconUsers from '@tabler/icons-react-native/IconUsers';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ActivityRecord } from '@/api/activity';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface ActivityFactsProps {
  data?: ActivityRecord;
  /** At the end of the last line. */
  children?: ReactNode;
}

/** When and where an activity takes place, and how many take part. */
export const ActivityFacts = ({ data, children }: ActivityFactsProps) => (
  <View style={styles.facts}>
    <Fact Icon={IconCalendarEvent} text={`活动时间：${data?.activityTime ?? ''}`} />
    <Fact Icon={IconMapPin} text={`活动地点：${data?.place ?? ''}`} />
    <View style={styles.line}>
      <IconUsers size={getScaleWidth(15)} strokeWidth={1.6} color={colors.blue} />
      <Text style={styles.text} numberOfLines={1}>
        <Text style={styles.number}>{data?.userNums ?? 0}</Text>位用户已参加
      </Text>
      {children}
    </View>
  </View>
);

const Fact = ({ Icon, text }: { Icon: typeof IconUsers; text: string }) => (
  <View style={styles.line}>
    <Icon size={getScaleWidth(15)} strokeWidth={1.6} color={colors.textFaint} />
    <Text style={styles.text} numberOfLines={1}>
      {text}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  facts: { gap: getScaleWidth(6) },
  line: { flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(6) },
  text: {
    flex: 1,
    fontSize: getScaleWidth(12),
    lineHeight: getScaleWidth(18),
    fontVariant: ['tabular-nums'],
    color: colors.textMuted,
  },
  number: { fontWeight: '500', color: colors.blue },
});
