import { findCar } from '@/services/commands/truck';
import { ControlButton } from './ControlButton';
import { useControl } from './useControl';

/** Makes the vehicle sound its horn and flash its lights. */
export function BtnAlarm() {
  const control = useControl(findCar);
  return (
    <ControlButton
      label="寻车"
      offIcon={require('@/assets/images/car/icon_b_alarm.png')}
      control={control}
      onPress={() => control.press('whistleLight')}
    />
  );
}
