import { Pressable, StyleSheet, View } from 'react-native';
import type { PreheatReservation } from '@/api/operateTask';
import { Text } from '@/components/Text';
import { useTicks } from '@/components/useTicks';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { formatDate, formatTime, getCycleText, getTimeToStart, startOf, statusOf } from './texts';

interface PreheatCardProps {
  item: PreheatReservation;
  isCancelling: boolean;
  onPressDetail: (item: PreheatReservation) => void;
  onPressCancel: (item: PreheatReservation) => void;
}

export function PreheatCard({ item, isCancelling, onPressDetail, onPressCancel }: PreheatCardProps) {
  // The time left goes on.
  useTicks(60000);
  const start = startOf(item);
  const { text, color, canCancel } = statusOf(item);
  const cancelText = isCancelling ? '取消中...' : '取消';
  return (
    <View>
      <Pressable
        accessibilityRole="button"
        onPress={() => onPressDetail(item)}
        style={({ pressed }) => [styles.card, pressed && styles.pressed]}
      >
        <View style={styles.head}>
          <Text style={styles.title}>电池预约加热</Text>
          <View style={[styles.tag, { backgroundColor: `${color}28` }]}>
            <Text style={[styles.tagText, { color }]}>{text}</Text>
          </View>
        </View>
        <View style={styles.line}>
          <Value label="预约日期：" value={formatDate(start) || '--'} />
          <Value label="预约时间：" value={formatTime(start) || '--'} right />
        </View>
        <View style={styles.line}>
          <Value label="距开始时间：" value={getTimeToStart(start)} />
          <Value label="加热温度设定：" value={`${item.extendParam?.temp ?? '--'}℃`} right />
        </View>
        <View style={styles.line}>
          <Value label="车辆：" value={item.plateNumber || '--'} />
          <Value label="周期：" value={getCycleText(item)} right />
        </View>
      </Pressable>
      {/* Beside the card's own button: an iPhone's reader finds none inside another. */}
      {canCancel && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={cancelText}
          aria-busy={isCancelling}
          // Not disabled: the press would open the card.
          onPress={() => isCancelling || onPressCancel(item)}
          hitSlop={getScaleWidth(10)}
          style={[styles.cancel, isCancelling && styles.pressed]}
        >
          <Text style={styles.cancelText}>{cancelText}</Text>
        </Pressable>
      )}
    </View>
  );
}

const Value = ({ label, value, right }: { label: string; value: string; right?: boolean }) => (
  <View style={right ? styles.right : styles.left}>
    <Text style={[styles.label, right && styles.rightLabel]}>{label}</Text>
    <Text style={[styles.value, right && styles.rightValue]} numberOfLines={1}>
      {value}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  card: {
    gap: getScaleWidth(10),
    marginBottom: getScaleWidth(12),
    padding: getScaleWidth(14),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  pressed: { opacity: 0.8 },
  head: { flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(8), minHeight: getScaleWidth(28) },
  title: { fontSize: getScaleWidth(16), fontWeight: '500', color: colors.text },
  tag: {
    height: getScaleWidth(24),
    justifyContent: 'center',
    paddingHorizontal: getScaleWidth(8),
    borderRadius: getScaleWidth(4),
  },
  tagText: { fontSize: getScaleWidth(12) },
  cancel: {
    position: 'absolute',
    top: getScaleWidth(14),
    right: getScaleWidth(14),
    height: getScaleWidth(28),
    justifyContent: 'center',
    paddingHorizontal: getScaleWidth(14),
    borderWidth: 1,
    borderRadius: getScaleWidth(14),
    borderColor: colors.alarm,
    backgroundColor: `${colors.alarm}28`,
  },
  cancelText: { fontSize: getScaleWidth(12), color: colors.alarm },
  line: { flexDirection: 'row', justifyContent: 'space-between', gap: getScaleWidth(8) },
  left: { flex: 1, flexDirection: 'row' },
  right: { flexDirection: 'row' },
  label: {
    flexShrink: 0,
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(20),
    color: colors.textSoft,
  },
  rightLabel: { minWidth: getScaleWidth(98), textAlign: 'right' },
  value: {
    flexShrink: 1,
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(20),
    fontVariant: ['tabular-nums'],
    color: colors.text,
  },
  rightValue: { minWidth: getScaleWidth(42) },
});
