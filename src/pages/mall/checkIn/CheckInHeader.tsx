import IconChevronRight from '@tabler/icons-react-native/IconChevronRight';
import { Pressable, StyleSheet, View } from 'react-native';
import { Button } from '@/components/forms/Button';
import { TabRow } from '@/components/tabs/TabRow';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { useModel } from '@/store/createModel';
import { pointsModel } from '@/store/models/pointsModel';
import { WeekStrip } from './WeekStrip';

interface CheckInHeaderProps {
  /** Whether today's check-in is still to come. */
  isOpen: boolean;
  /** It is on its way. */
  busy: boolean;
  onCheckIn: () => void;
  onOpenCredits: () => void;
  /** The kinds of tasks. */
  titles: string[];
  selected: number;
  onChangeSelect: (index: number) => void;
}

/** The balance, today's check-in and the tabs over the tasks. */
export function CheckInHeader({
  isOpen,
  busy,
  onCheckIn,
  onOpenCredits,
  titles,
  selected,
  onChangeSelect,
}: CheckInHeaderProps) {
  const points = useModel(pointsModel, (state) => state.points ?? '--');
  const status = useModel(pointsModel, ({ checkInStatus }) => checkInStatus);
  return (
    <View>
      <Text style={styles.label}>我的积分</Text>
      <Text style={styles.points}>{points}</Text>
      <View style={styles.card}>
        <View style={styles.row}>
          <Text style={styles.title}>每日签到</Text>
          <Pressable
            accessibilityRole="button"
            onPress={onOpenCredits}
            style={({ pressed }) => [styles.link, pressed && styles.pressed]}
          >
            <Text style={styles.linkText}>积分详情</Text>
            <IconChevronRight size={getScaleWidth(14)} strokeWidth={1.8} color={colors.textSoft} />
          </Pressable>
        </View>
        <Text style={styles.promise}>
          连续签到7天可以获得<Text style={styles.reward}>{status?.signSevenPoints ?? '--'}</Text>积分
        </Text>
        <WeekStrip days={status?.signDay?.length ?? 0} />
        <Button
          text={isOpen ? '立即签到' : '已签到'}
          onPress={onCheckIn}
          loading={busy}
          style={[styles.button, busy && styles.busy, !isOpen && styles.done]}
        />
      </View>
      <Text style={[styles.title, styles.tasks]}>任务中心</Text>
      <TabRow grows titles={titles} selected={selected} onSelect={onChangeSelect} style={styles.tabs} />
    </View>
  );
}

const styles = StyleSheet.create({
  label: { fontSize: getScaleWidth(13), lineHeight: getScaleWidth(18), color: colors.textMuted },
  points: {
    fontFamily: 'D-DIN-PRO-Bold',
    fontSize: getScaleWidth(40),
    lineHeight: getScaleWidth(48),
    color: colors.text,
  },
  card: {
    marginTop: getScaleWidth(10),
    paddingHorizontal: getScaleWidth(14),
    paddingBottom: getScaleWidth(16),
    borderRadius: getScaleWidth(14),
    backgroundColor: colors.white,
  },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: { fontSize: getScaleWidth(16), fontWeight: 'bold', color: colors.text },
  link: { minHeight: 48, flexDirection: 'row', alignItems: 'center' },
  linkText: { fontSize: getScaleWidth(12), color: colors.textSoft },
  pressed: { opacity: 0.6 },
  promise: {
    marginBottom: getScaleWidth(12),
    fontSize: getScaleWidth(12),
    lineHeight: getScaleWidth(18),
    color: colors.textMuted,
  },
  reward: { fontWeight: 'bold', color: '#FF7A00' },
  button: {
    width: '100%',
    height: getScaleWidth(44),
    marginTop: getScaleWidth(16),
    marginLeft: 0,
    borderRadius: getScaleWidth(22),
    backgroundColor: colors.text,
  },
  busy: { opacity: 0.5 },
  done: { backgroundColor: colors.textFaint },
  tasks: { marginTop: getScaleWidth(20) },
  tabs: { marginTop: getScaleWidth(4), marginHorizontal: getScaleWidth(-8) },
});
