import { ControlType } from '@/api/vehicleSocket';
import { showToast } from '@/core/toast';
import { sendBluetoothAlarmCommand, useAlarmCommandListener } from '@/services/ble/controls';
import { optionAlarm } from '@/services/cloudCommands';
import { alarmOutcome } from './buttonOutcomes';
import { ControlButton } from './ControlButton';
import { useBluetoothEndings } from './useBluetoothEndings';
import { useCloudOutcome } from './useCloudOutcome';
import { useControl, type Command } from './useControl';

const findCar: Command = {
  timeoutText: '闪灯鸣笛超时',
  viaCloud: (vin, code) => optionAlarm(vin, 'whistleLight', code),
  viaBluetooth: sendBluetoothAlarmCommand,
  inDemo: () => showToast('寻车已开启，请注意鸣笛和闪灯'),
};

/** Makes the vehicle sound its horn and flash its lights. */
export function BtnAlarm() {
  const control = useControl(ControlType.CTRL_TYPE_ALARM);

  useCloudOutcome(ControlType.CTRL_TYPE_ALARM, control, alarmOutcome);
  useBluetoothEndings(useAlarmCommandListener, control, {
    success: () => '寻车成功',
    failure: '寻车失败，请重试',
    timeout: '寻车超时，请重试',
  });

  return (
    <ControlButton
      label="寻车"
      offIcon={require('@/assets/images/car/icon_b_alarm.png')}
      control={control}
      onPress={() => control.press(findCar)}
    />
  );
}
