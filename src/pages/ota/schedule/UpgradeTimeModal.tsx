/*
 * A sheet with three wheels for day, hour and minute that submits a start still in the future. The
 * slots and the choice are kept together in one state, set at opening, when a wheel turns, when
 * the day changes and when a confirmed time turns out to have passed. The rules of the slots
 * themselves are in slots.
 */
import dayjs from 'dayjs';
import { OptionWheels } from '@/components/pickers/OptionWheels';
import { PickerSheet } from '@/components/pickers/PickerSheet';
import { useAtOpening } from '@/components/pickers/useAtOpening';
import { showToast } from '@/core/toast';
import { useToday } from '@/core/useToday';
import { openWheels, renewWheels, settle } from './slots';

interface UpgradeTimeModalProps {
  open: boolean;
  onClose: () => void;
  /** Gets "YYYY-MM-DD HH:mm:00" in local time. */
  onSubmit: (time: string) => void;
}

const PASSED = '预约时间已过，请重新选择';

/** Chooses when new software is to be installed. */
export function UpgradeTimeModal({ open, onClose, onSubmit }: UpgradeTimeModalProps) {
  const [{ days, choice }, setWheels] = useAtOpening(open, () => openWheels());
  useToday(() => {
    // A closed sheet must not show a toast.
    if (!open) return;
    const renewed = renewWheels(choice);
    // Compared by identity: renewWheels hands back the very same array when the choice can be
    // kept.
    if (renewed.choice !== choice) showToast(PASSED);
    setWheels(renewed);
  });

  const confirm = () => {
    const [day, hour, minute] = choice;
    // A choice without a minute means that its day has no slots; "00" is a non-empty string and
    // passes.
    if (!minute) return;
    const time = `${day} ${hour}:${minute}:00`;
    // The slots were worked out earlier, so they may have passed since. A 10:00 confirmed at 09:59
    // still goes through, at 10:00 sharp it doesn't.
    if (!dayjs(time).isAfter(dayjs())) {
      showToast(PASSED);
      return setWheels(openWheels());
    }
    onClose();
    onSubmit(time);
  };

  return (
    <PickerSheet open={open} title="设置预约时间" onClose={onClose} onConfirm={confirm}>
      <OptionWheels
        options={days}
        labels={['日期', '小时', '分钟']}
        units={[undefined, '时', '分']}
        values={choice}
        onChange={(turned) =>
          setWheels((wheels) => {
            // Works on the latest state, so quick turns build on one another. From 14:50, hour 15
            // gives 15:50.
            const [day, hour, minute] = turned(wheels.choice).map(String);
            // Another hour keeps the minute, another day begins with its first slot.
            return { ...wheels, choice: settle(wheels.days, [day, hour, minute ?? wheels.choice[2]]) };
          })
        }
      />
    </PickerSheet>
  );
}
