import { ControlType } from '@/api/vehicleSocket';
import { useAlarmCommandListener } from '@/services/ble/controls';
import { alarmOutcome } from './buttonOutcomes';
import { ControlButton } from './ControlButton';
import { findCar, findCarEndings } from './findCar';
import { useBluetoothEndings } from './useBluetoothEndings';
import { useCloudOutcome } from './useCloudOutcome';
import { useControl } from './useControl';

/** Makes the vehicle sound its horn and flash its lights. */
export function BtnAlarm() {
  const control = useControl(ControlType.CTRL_TYPE_ALARM);

  useCloudOutcome(ControlType.CTRL_TYPE_ALARM, control, alarmOutcome);
  useBluetoothEndings(useAlarmCommandListener, control, findCarEndings);

  return (
    <ControlButton
      label="寻车"
      offIcon={require('@/assets/images/car/icon_b_alarm.png')}
      control={control}
      onPress={() => control.press(findCar)}
    />
  );
}
