import { logInfo } from '@/core/log';
import { airModel, DEFAULT_TEMP_MAX, DEFAULT_TEMP_MIN, type AirStatus } from '@/store/models/airModel';
import { bleCommModel } from '@/store/models/bleCommModel';
import { doorModel } from '@/store/models/doorModel';
import { saveVehicleControls } from '../vehicleSession';
import { endCommand, isExecuting } from './currentCommand';
import { isBluetoothRoadOpen } from './link';
import { DoorUnlockLockData, type BleStatusReport } from './protocol';
import { logStatusReport } from './statusLog';

const TAG = '[services/ble]';

/** Ends a door command as soon as the vehicle reports what it asked for, without waiting for the reply. */
function confirmDoorCommand(locks: string[]) {
  const { currentCommand } = bleCommModel.getState();
  if (!isExecuting(currentCommand) || currentCommand.type !== 'doorUnlockLock') return;
  const isConfirmed =
    currentCommand.data === DoorUnlockLockData.Unlock
      ? locks.includes('Unlock')
      : locks.every((lock) => lock === 'Lock');
  if (!isConfirmed) return;
  logInfo(`${TAG} 状态上报显示车门状态已与指令目标一致，提前标记指令成功`);
  endCommand(currentCommand, { status: 'success', responseData: [1], reason: '状态上报确认完成' });
}

function syncDoorStatus(report: BleStatusReport) {
  const locks = [report.DCM_DriverDoorLockSts, report.DCM_PassengerDoorLockSts];
  confirmDoorCommand(locks);
  doorModel.changeState({ carDoor: locks.every((lock) => lock === 'Lock') ? 'close' : 'open' });
}

function gearOf(blowGear: string) {
  if (blowGear === 'MaxBlowing') return 8;
  const [, gear] = /^(\d)Gear$/.exec(blowGear) ?? [];
  return gear ? Number(gear) : undefined;
}

function runModelOf({ ACStartSts, PTCStartSts, ACTemperatureSetting = 0 }: BleStatusReport) {
  const isCooling = ACStartSts === 'On';
  const isHeating = PTCStartSts === 'On';
  if (isCooling && isHeating) return ACTemperatureSetting < 25 ? 'cold' : 'hot';
  if (isCooling) return 'cold';
  return isHeating ? 'hot' : 'wind';
}

function syncAirConditionerStatus(report: BleStatusReport) {
  const { ACSystemWorkSts, ACTemperatureSetting, AC_InteriorTemp, AC_CircleMode } = report;
  const changes: Partial<AirStatus> = {
    airStatus: ACSystemWorkSts === 'On' ? 'open' : 'close',
    runModel: runModelOf(report),
  };
  // A short report leaves numbers out; what it doesn't say stays as it was.
  if (ACTemperatureSetting !== undefined) {
    changes.airCount = Math.min(Math.max(ACTemperatureSetting, DEFAULT_TEMP_MIN), DEFAULT_TEMP_MAX);
  }
  if (AC_InteriorTemp !== undefined) changes.roomTemp = AC_InteriorTemp;
  const gear = gearOf(report.ACBlowGear);
  if (gear) changes.gear = gear;
  if (AC_CircleMode !== 'Invalid') {
    changes.cycleMode = AC_CircleMode === 'InternalCircle' ? 'internal' : 'external';
  }
  airModel.changeAirState(changes);
}

/** Brings the vehicle's own reports, which come over Bluetooth, into the app's state of the vehicle. */
export class BluetoothStatusService {
  private static instance?: BluetoothStatusService;
  private isInitialized = false;

  static getInstance() {
    return (this.instance ??= new BluetoothStatusService());
  }

  init() {
    if (this.isInitialized) return;
    this.isInitialized = true;
    logInfo(`${TAG} BluetoothStatusService 初始化完成`);
  }

  handleBluetoothStatusSync(report: BleStatusReport) {
    logStatusReport(report);
    syncDoorStatus(report);
    syncAirConditionerStatus(report);
    void saveVehicleControls();
  }

  isBluetoothConnected() {
    return isBluetoothRoadOpen();
  }
}
