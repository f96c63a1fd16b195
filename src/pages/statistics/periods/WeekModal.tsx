/*
 * Lets the user mark a range of days in a sheet and hands it out on confirming. The choice is held
 * here, apart from the parent's value: each tap replaces it through tapped, and lastSelectable
 * works out from it and the limits which days the calendar still offers.
 */
import dayjs from 'dayjs';
import { useState } from 'react';
import { PickerSheet } from '@/components/pickers/PickerSheet';
import { useAtOpening } from '@/components/pickers/useAtOpening';
import { DateRangePicker } from './DateRangePicker';
import { begunWith, lastSelectable, tapped, type DayRange, type RangeLimits } from './rangeRules';

interface WeekModalProps extends RangeLimits {
  open: boolean;
  defaultValue: DayRange;
  onClose: () => void;
  /** Gets the range completed last, else the default; the sheet has closed. */
  onSubmit: (range: DayRange) => void;
}

/** Chooses a range of days on a calendar. */
export function WeekModal({ open, defaultValue, onClose, onSubmit, ...limits }: WeekModalProps) {
  const [choice, setChoice] = useAtOpening(open, begunWith(defaultValue));
  const [month, setMonth] = useState(() => dayjs().format('YYYY-MM'));
  return (
    <PickerSheet
      open={open}
      title="选择日期"
      onClose={onClose}
      onConfirm={() => {
        onClose();
        // Not start and end: after a lone first tap there is no end yet, while complete is a full
        // pair at any time.
        onSubmit(choice.complete);
      }}
    >
      <DateRangePicker
        month={month}
        onMonth={setMonth}
        startDate={choice.start}
        endDate={choice.end}
        maxDate={lastSelectable(choice, limits)}
        onDay={(day) => setChoice(tapped(choice, day))}
      />
    </PickerSheet>
  );
}
