import dayjs from 'dayjs';
import { optionsAt, OptionWheels, type OptionValues } from '@/components/pickers/OptionWheels';
import { PickerSheet } from '@/components/pickers/PickerSheet';
import { useAtOpening } from '@/components/pickers/useAtOpening';
import { timesFrom } from './times';

interface PreheatTimeModalProps {
  open: boolean;
  /** Leaves out what is less than five minutes ahead. */
  enableTimeLimit?: boolean;
  onClose: () => void;
  /** Gets the time as "HH:mm". */
  onSubmit: (time: string) => void;
}

const LEVELS = ['时', '分'];

/** Chooses a time of the day. */
export function PreheatTimeModal({ open, enableTimeLimit = true, onClose, onSubmit }: PreheatTimeModalProps) {
  const [times] = useAtOpening(open, open ? timesFrom(enableTimeLimit) : []);
  const start = dayjs().add(enableTimeLimit ? 5 : 0, 'minute');
  const [values, setValues] = useAtOpening<OptionValues>(open, [start.format('HH'), start.format('mm')]);

  const confirm = () => {
    const chosen = optionsAt(times, values, LEVELS.length);
    onSubmit(chosen.map(({ value }) => value).join(':'));
    onClose();
  };
  return (
    <PickerSheet open={open} title="选择时间" onClose={onClose} onConfirm={confirm}>
      <OptionWheels
        options={times}
        labels={LEVELS}
        units={LEVELS}
        values={values}
        onChange={(turned) =>
          setValues((current) => {
            // Another hour keeps the minute, where it has that one.
            const [hour, minute = current[1]] = turned(current);
            return optionsAt(times, [hour, minute], LEVELS.length).map(({ value }) => value);
          })
        }
      />
    </PickerSheet>
  );
}
