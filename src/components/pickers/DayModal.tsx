import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getScaleWidth } from '@/core/scale';
import { dayChoiceOf, placesOf, recentDays, turnWheel, wheelsOf, withinRange, type DayChoice } from './days';
import { PickerSheet } from './PickerSheet';
import { Wheel } from './Wheel';

interface DayModalProps {
  open: boolean;
  /** The day chosen so far. */
  defaultValue?: DayChoice;
  onClose: () => void;
  /** Gets the default when no wheel has been turned. The owner then closes the sheet. */
  onSubmit: (day: DayChoice | undefined) => void;
  /** "yesterday": today can't be chosen. */
  type?: string;
}

const units = ['年', '月', '日'];

/** Chooses one of the last 90 days. */
export function DayModal({ open, defaultValue, onClose, onSubmit, type }: DayModalProps) {
  const [choice, setChoice] = useState(defaultValue);
  const [wasOpen, setWasOpen] = useState(open);
  if (open !== wasOpen) {
    setWasOpen(open);
    if (open) setChoice(defaultValue);
  }

  const range = recentDays(type);
  const dayOf = (chosen: DayChoice | undefined) => withinRange(chosen?.value || range.last, range);
  const day = dayOf(choice);
  const wheels = wheelsOf(day, range);
  const places = placesOf(day, wheels);

  return (
    <PickerSheet open={open} title="选择日期" onClose={onClose} onConfirm={() => onSubmit(choice)}>
      <View style={styles.wheels}>
        {units.map((unit, wheel) => (
          <Wheel
            key={unit}
            label={unit}
            texts={wheels[wheel].map((value) => `${value}${unit}`)}
            index={places[wheel]}
            onChange={(place) => {
              const value = wheels[wheel][place];
              // Two wheels may come to rest at the same time.
              setChoice((current) => dayChoiceOf(turnWheel(dayOf(current), wheel, value, range)));
            }}
          />
        ))}
      </View>
    </PickerSheet>
  );
}

const styles = StyleSheet.create({
  wheels: { flexDirection: 'row', marginTop: getScaleWidth(8), paddingHorizontal: getScaleWidth(16) },
});
