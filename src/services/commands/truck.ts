import { ControlType } from '@/api/vehicleSocket';
import { oneOf } from '@/core/read';
import { doorModel, type DoorState } from '@/store/models/doorModel';
import { powerModel } from '@/store/models/powerModel';
import { BluetoothControlService } from '../ble/controlService';
import { CarFindingData, DoorUnlockLockData } from '../ble/protocol';
import { optionAlarm, optionDoor, optionPreHeat } from '../cloudCommands';
import type { Command, Switch } from './command';

/** "open" unlocks all doors, "close" locks them. */
export const doors: Command<DoorState> = {
  type: ControlType.CTRL_TYPE_DOOR,
  read: ({ all }) => all,
  send: optionDoor,
  texts: (target) =>
    target === 'open'
      ? ['车门已解锁', '车门解锁失败', '车门解锁超时']
      : ['车门已闭锁', '车门闭锁失败', '车门上锁超时'],
  untipped: 'silent',
  vibrates: true,
  model: doorModel,
  state: () => doorModel.getState().carDoor,
  becomes: (carDoor) => doorModel.changeState({ carDoor }),
  demo: (mockCarDoor) => doorModel.changeState({ mockCarDoor }),
  bluetooth: {
    type: 'doorUnlockLock',
    permission: '解闭锁',
    send: (target, permissionMask) =>
      BluetoothControlService.sendDoorUnlockLockCommand({ unlock: target === 'open', permissionMask }),
    read: (data) => (data === DoorUnlockLockData.Unlock ? 'open' : 'close'),
    name: '车门锁操作',
    texts: (target) => (target === 'close' ? { timeout: '车门闭锁超时' } : {}),
  },
};

/** The truck sounds its horn and flashes its lights. */
export const findCar: Command<'whistleLight'> = {
  type: ControlType.CTRL_TYPE_ALARM,
  read: ({ operate }) => oneOf('whistleLight')(operate),
  send: optionAlarm,
  texts: () => ['寻车已开启，请注意鸣笛和闪灯', '寻车开启失败', '闪灯鸣笛超时'],
  untipped: 'ignored',
  demo() {},
  bluetooth: {
    type: 'carFinding',
    permission: '寻车',
    send: (_, permissionMask) =>
      BluetoothControlService.sendCarFindingCommand({
        mode: CarFindingData.WhistleAndBeaconLight,
        permissionMask,
      }),
    read: () => 'whistleLight',
    name: '寻车',
    texts: () => ({ done: '寻车成功', timeout: '寻车超时' }),
  },
};

/** The traction battery is warmed before a drive. */
export const preheat: Command<Switch> = {
  type: ControlType.CTRL_TYPE_PREHEAT,
  read: ({ operate }) => oneOf('open', 'close')(operate),
  send: optionPreHeat,
  texts: (target) =>
    target === 'open'
      ? ['电池预热启动成功', '电池预热启动失败', '电池预热超时', '电池预热已开启']
      : ['电池预热已停止', '电池预热停止失败', '停止预热超时'],
  model: powerModel,
  state: () => powerModel.getState().carPower,
  becomes: (carPower) => powerModel.changeState({ carPower }),
  demo: (mockCarPower) => powerModel.changeState({ mockCarPower }),
};
