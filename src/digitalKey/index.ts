/** The phone as key of the vehicle on screen. State is read from `digitalKeyModel`, `bleKeyModel` and `bleCalibModel`. */
export {
  cleanupOnLogout,
  destroyBleController,
  initDigitalKey,
  refreshVehicleKey,
  reinitDigitalKeyOnLogin,
} from './lifecycle';
export { switchToBluetooth } from './vehicleKey';
export {
  connectsByItself,
  disconnectVehicle,
  setAutoConnect,
  switchTo4G,
  toggleKeepAliveService,
} from './connection';
export {
  handleBlePermissionAuthorization,
  handlePairingCodeConfirm,
  isBluetoothEnabled,
  requestBluetoothPermissions,
} from './connectionPrompts';
export { setCurrentKeyAndSave } from './currentKey';
export { activateDigitalKey, downloadDigitalKey, getBlePin } from './getKey';
export { checkAndProcessKeyStatus, getCurrentBleKey, getCurrentKey } from './keyStatus';
export {
  clearAllPairingCodeTipStatus,
  initPairingCodeTipVersion,
  markPairingCodeTipShown,
  shouldShowPairingCodeTip,
} from './pairingCodeTip';
export {
  activateKeys,
  cancelDevice,
  deleteOwnerAuthorizationDigitalKey,
  downloadKey,
  getDeviceList,
  getOwnerAuthorizationDigitalKeyList,
  getOwnerDigitalKeyStatus,
  getSharedDigitalKeyList,
  getShareDigitalKeyLimit,
  getVehicleList,
  giveBackDigitalKey,
  isUnanswered,
  pushDigitalKeyMessage,
  repealShareDigitalKey,
  shareDigitalKey,
} from './keyOperations';
export { calibParamDownload, getCalibParam, modUserCalibParam, recoverCalibParam } from './calibration';
