import dayjs from 'dayjs';
import { DateTimeWheels } from '@/components/pickers/DateTimeWheels';
import { PickerSheet } from '@/components/pickers/PickerSheet';
import { useAtOpening } from '@/components/pickers/useAtOpening';

interface PreheatDayModalProps {
  open: boolean;
  onClose: () => void;
  /** Gets the day as "YYYY-MM-DD". */
  onSubmit: (date: string) => void;
}

const dayAhead = (days: number) => dayjs().add(days, 'day').format('YYYY-MM-DD');

/** Chooses today or one of the next seven days. */
export function PreheatDayModal({ open, onClose, onSubmit }: PreheatDayModalProps) {
  const [range] = useAtOpening(open, { first: dayAhead(0), last: dayAhead(7) });
  const [date, setDate] = useAtOpening(open, dayAhead(0));
  const confirm = () => {
    // Past midnight the first of the days on offer has gone.
    onSubmit(date < dayAhead(0) ? dayAhead(0) : date);
    onClose();
  };
  return (
    <PickerSheet open={open} title="选择日期" onClose={onClose} onConfirm={confirm}>
      <DateTimeWheels value={date} range={range} onChange={setDate} />
    </PickerSheet>
  );
}
