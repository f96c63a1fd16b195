import { digitalKeyModel } from '@/store/models/digitalKeyModel';

/*
 * Three questions about one link. `bleConnectStatus` is also true while the key module is still reconnecting by
 * itself; `bluetoothStatus` is 1 only while the vehicle is connected.
 */

/** The link is up or coming up: heartbeat and status query keep it busy. */
export const isLinkInUse = ({ connectMode, bleConnectStatus } = digitalKeyModel.getState()) =>
  connectMode === 'ble' && bleConnectStatus;

/** The vehicle is connected: what it says counts. */
export const isVehicleHeard = ({ connectMode, bluetoothStatus } = digitalKeyModel.getState()) =>
  connectMode === 'ble' && bluetoothStatus === 1;

/** Commands go over Bluetooth, and doors and air conditioner are what the vehicle itself reports. */
export const isBluetoothRoadOpen = (state = digitalKeyModel.getState()) =>
  isLinkInUse(state) && isVehicleHeard(state);
