import { showToast } from '@/core/toast';
import { sendBluetoothAlarmCommand } from '@/services/ble/controls';
import { optionAlarm } from '@/services/cloudCommands';
import type { Command } from './useControl';

/** The vehicle sounds its horn and flashes its lights. */
export const findCar: Command = {
  timeoutText: '闪灯鸣笛超时',
  viaCloud: (vin, code) => optionAlarm(vin, 'whistleLight', code),
  viaBluetooth: sendBluetoothAlarmCommand,
  inDemo: () => showToast('寻车已开启，请注意鸣笛和闪灯'),
};

/** How the vehicle's answers over Bluetooth are told. */
export const findCarEndings = {
  success: () => '寻车成功',
  failure: '寻车失败，请重试',
  timeout: '寻车超时，请重试',
};
