import dayjs from 'dayjs';
import { DateTimeWheels } from '@/components/pickers/DateTimeWheels';
import { PickerSheet } from '@/components/pickers/PickerSheet';
import { useAtOpening } from '@/components/pickers/useAtOpening';
import { parseDefaultValue } from './months';

interface MonthModalProps {
  open: boolean;
  /** "M月" or "YYYY-MM" */
  defaultValue?: string;
  onClose: () => void;
  /** Gets the month as "M月"; the sheet has closed. */
  onSubmit?: (month: string) => void;
  /** Gets it as "YYYY-MM". */
  onSubmitFormat?: (month: string) => void;
}

/** Chooses a month of the present year. */
export function MonthModal({ open, defaultValue, onClose, onSubmit, onSubmitFormat }: MonthModalProps) {
  const [month, setMonth] = useAtOpening(open, parseDefaultValue(defaultValue));
  const now = dayjs();
  const range = { first: now.format('YYYY-[01]'), last: now.format('YYYY-MM') };
  return (
    <PickerSheet
      open={open}
      title="选择月份"
      height={375}
      onClose={onClose}
      onConfirm={() => {
        onClose();
        onSubmit?.(`${Number(month.slice(5))}月`);
        onSubmitFormat?.(month);
      }}
    >
      <DateTimeWheels value={month} range={range} onChange={setMonth} />
    </PickerSheet>
  );
}
