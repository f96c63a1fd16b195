import { act } from '@testing-library/react-native';
import { readMessage } from '@/api/vehicleSocket';
import { saveTokenSession } from '@/core/session';
import { DataStorage, DataStorageKeys } from '@/core/storage';
import { destroyComm, initComm } from '@/services/ble/channel';
import type { FakeVehicle } from '@/services/ble/testing/fakeVehicle';
import '@/services/commands/answers';
import { cloudAnswered, SocketController } from '@/services/socket';
import { bleCommModel } from '@/store/models/bleCommModel';
import { digitalKeyModel } from '@/store/models/digitalKeyModel';
import { mineModel } from '@/store/models/mineModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { toasts } from '@/testing/screen';

/*
 * A truck that a test answers for, on both roads. The test file mocks the key module with the fake vehicle, and
 * `useNavigation`.
 */

/** What went to the cloud. */
export const frames: any[] = [];

let now = Date.now();

/** Signed in, with a truck that offers everything, on the cloud's road, and a code that was just verified. */
export async function prepareTruck() {
  // Lets go of what an earlier test has left waiting.
  vehicleModel.changeState({ currentCar: {}, switchingTo: undefined });
  // Each test has an hour of its own: a late answer of the last one is no copy of its first.
  jest.useFakeTimers({ now: (now += 3600000) });
  jest.spyOn(SocketController, 'sendTaskMessage').mockImplementation((text) => {
    frames.push(JSON.parse(text));
  });
  toasts.length = frames.length = 0;
  await saveTokenSession('token', 'refresh');
  await DataStorage.save(DataStorageKeys.VEHICLE.SAVE_TIME, String(Date.now()));
  mineModel.changeState({ id: 1, authStatus: 1 });
  digitalKeyModel.changeState({ connectMode: '4g', bleConnectStatus: false, bluetoothStatus: 2 });
  vehicleModel.changeState({
    mock: false,
    vehicleStatusLoaded: true,
    currentCar: {
      id: 7,
      vin: 'V1',
      permission: ['1', '3'],
      hasPwd: true,
      operateTypeList: ['door', 'alarm', 'hvac', 'preheat', 'low_battery_charge'].map((operateKey, id) => ({
        id,
        operateKey,
        operateName: operateKey,
      })),
    },
  });
}

export async function connectBluetooth(vehicle: FakeVehicle) {
  digitalKeyModel.changeState({ connectMode: 'ble', bleConnectStatus: true, bluetoothStatus: 1 });
  await destroyComm();
  bleCommModel.changeState({ commandHistory: [], lastHeartbeatTime: 0, lastStatusQueryTime: 0 });
  await initComm();
  // What ends with the former connection asks for the truck's state.
  vehicle.sent.length = frames.length = 0;
}

const ANSWER_MS = 400;

/** The cloud's answer to a command, as it comes over the line; that takes longer than a double tap. */
export function answer(result: object, ms = ANSWER_MS) {
  jest.setSystemTime(Date.now() + ms);
  const { result: read } = readMessage(JSON.stringify({ code: 200, method: 'operate', ...result }));
  act(() => cloudAnswered.emit(read!));
}
