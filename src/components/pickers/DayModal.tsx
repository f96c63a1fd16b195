import { DateTimeWheels } from './DateTimeWheels';
import { dayChoiceOf, recentDays, type DayChoice } from './days';
import { PickerSheet } from './PickerSheet';
import { useAtOpening } from './useAtOpening';

interface DayModalProps {
  open: boolean;
  /** The day chosen so far. */
  defaultValue?: DayChoice;
  onClose: () => void;
  /** Gets the default when no wheel has been turned; the sheet has closed. */
  onSubmit: (day: DayChoice | undefined) => void;
  /** "yesterday": today can't be chosen. */
  type?: string;
}

/** Chooses one of the last 90 days. */
export function DayModal({ open, defaultValue, onClose, onSubmit, type }: DayModalProps) {
  const [choice, setChoice] = useAtOpening(open, defaultValue);
  const range = recentDays(type);
  return (
    <PickerSheet
      open={open}
      title="选择日期"
      onClose={onClose}
      onConfirm={() => {
        onClose();
        onSubmit(choice);
      }}
    >
      <DateTimeWheels
        value={choice?.value || range.last}
        range={range}
        onChange={(turned) => setChoice((current) => dayChoiceOf(turned(current?.value || range.last)))}
      />
    </PickerSheet>
  );
}
