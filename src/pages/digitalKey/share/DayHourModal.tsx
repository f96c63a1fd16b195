import dayjs from 'dayjs';
import { DateTimeWheels } from '@/components/pickers/DateTimeWheels';
import { momentIn } from '@/components/pickers/moments';
import { PickerSheet } from '@/components/pickers/PickerSheet';
import { useAtOpening } from '@/components/pickers/useAtOpening';
import { FOR_EVER } from './validity';

interface DayHourModalProps {
  open: boolean;
  /** A day, which stands for its midnight, or a minute. */
  defaultValue: string;
  onClose: () => void;
  /** Gets the minute that the wheels show. */
  onSubmit: (minute: string) => void;
}

const fromNow = () => ({ first: dayjs().add(1, 'minute').format('YYYY-MM-DD HH:mm'), last: FOR_EVER });

/** Chooses a minute that is still ahead. */
export function DayHourModal({ open, defaultValue, onClose, onSubmit }: DayHourModalProps) {
  const [time, setTime] = useAtOpening<string | undefined>(open, defaultValue);
  const range = fromNow();
  return (
    <PickerSheet
      open={open}
      title="选择日期时间"
      height={375}
      onClose={onClose}
      onConfirm={() => onSubmit(momentIn(range, time))}
    >
      <DateTimeWheels value={time} range={range} onChange={setTime} />
    </PickerSheet>
  );
}
