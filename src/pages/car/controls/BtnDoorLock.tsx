import { Vibration } from 'react-native';
import { ControlType } from '@/api/vehicleSocket';
import { showToast } from '@/core/toast';
import { sendBluetoothDoorCommand, useDoorCommandListener } from '@/services/ble/controls';
import { DoorUnlockLockData } from '@/services/ble/protocol';
import { optionDoor } from '@/services/cloudCommands';
import { useModel } from '@/store/createModel';
import { doorModel, type DoorState } from '@/store/models/doorModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { doorOutcome } from './buttonOutcomes';
import { ControlButton } from './ControlButton';
import { useBluetoothEndings } from './useBluetoothEndings';
import { useCloudOutcome } from './useCloudOutcome';
import { useControl, type Command } from './useControl';

const turnDoors = (target: DoorState): Command => ({
  timeoutText: target === 'open' ? '车门解锁超时' : '车门上锁超时',
  viaCloud: (vin, code) => optionDoor(vin, target, code),
  viaBluetooth: (setBusy) => sendBluetoothDoorCommand(target, setBusy),
  inDemo() {
    doorModel.changeState({ mockCarDoor: target });
    showToast(target === 'open' ? '车门已解锁' : '车门已闭锁');
  },
});

/** Locks and unlocks all doors; dark while they are unlocked. */
export function BtnDoorLock() {
  const isMock = useModel(vehicleModel, ({ mock }) => mock);
  const isOpen = useModel(doorModel, (doors) => (isMock ? doors.mockCarDoor : doors.carDoor) === 'open');
  const control = useControl(ControlType.CTRL_TYPE_DOOR, isOpen);

  useCloudOutcome(ControlType.CTRL_TYPE_DOOR, control, doorOutcome);
  useBluetoothEndings(useDoorCommandListener, control, {
    success({ data }) {
      Vibration.vibrate();
      return data === DoorUnlockLockData.Unlock ? '车门已解锁' : '车门已闭锁';
    },
    failure: '车门锁操作失败，请重试',
    timeout: '车门锁操作超时，请重试',
  });

  return (
    <ControlButton
      label="门锁"
      state={isOpen ? '已解锁' : '已闭锁'}
      isOn={isOpen}
      onIcon={require('@/assets/images/car/icon_w_unlock.png')}
      offIcon={require('@/assets/images/car/icon_b_lock.png')}
      control={control}
      onPress={() => control.press(turnDoors(isOpen ? 'close' : 'open'))}
    />
  );
}
