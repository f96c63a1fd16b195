import dayjs from 'dayjs';
import { StyleSheet } from 'react-native';
import { DateTimeWheels } from '@/components/pickers/DateTimeWheels';
import { withinRange } from '@/components/pickers/moments';
import { PickerSheet } from '@/components/pickers/PickerSheet';
import { useAtOpening } from '@/components/pickers/useAtOpening';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { endFor, FORM, getEndMaxDate, type TimeRange } from '../track/periods';

interface DateTimeRangeModalProps {
  open: boolean;
  /** The range to begin with. */
  defaultValue: TimeRange;
  onClose: () => void;
  /** The owner then closes the sheet. */
  onSubmit: (range: TimeRange) => void;
}

/** Chooses a start and then an end, at most seven days later. */
export function DateTimeRangeModal({ open, defaultValue, onClose, onSubmit }: DateTimeRangeModalProps) {
  const [step, setStep] = useAtOpening<'start' | 'end'>(open, 'start');
  const [start, setStart] = useAtOpening(open, defaultValue[0]);
  const [end, setEnd] = useAtOpening(open, defaultValue[1]);
  // The wheels must not change under the finger from second to second.
  const [openedAt] = useAtOpening(open, () => dayjs());

  const now = openedAt.format(FORM);
  const starts = { first: openedAt.subtract(1, 'year').format(FORM), last: now };
  const ends = { first: start, last: getEndMaxDate(start, now) };

  if (step === 'start') {
    return (
      <PickerSheet
        open={open}
        title="选择开始时间"
        confirmText="下一步"
        onClose={onClose}
        onConfirm={() => {
          const chosen = withinRange(start, starts);
          setStart(chosen);
          setEnd(endFor([chosen, end], now));
          setStep('end');
        }}
      >
        <Text style={styles.label}>开始时间</Text>
        <DateTimeWheels key="start" value={start} range={starts} onChange={setStart} />
      </PickerSheet>
    );
  }
  return (
    <PickerSheet
      open={open}
      title="选择结束时间"
      cancelText="上一步"
      onCancel={() => setStep('start')}
      onClose={onClose}
      onConfirm={() => onSubmit([start, withinRange(end, ends)])}
    >
      <Text style={styles.label}>结束时间</Text>
      <DateTimeWheels key="end" value={end} range={ends} onChange={setEnd} />
      <Text style={styles.hint}>已选择开始时间：{start}</Text>
      <Text style={styles.hint}>结束时间不能超过开始时间后7天</Text>
    </PickerSheet>
  );
}

const styles = StyleSheet.create({
  label: {
    marginTop: getScaleWidth(8),
    textAlign: 'center',
    fontSize: getScaleWidth(14),
    color: colors.textSoft,
  },
  hint: {
    marginTop: getScaleWidth(8),
    textAlign: 'center',
    fontSize: getScaleWidth(12),
    color: colors.textFaint,
  },
});
