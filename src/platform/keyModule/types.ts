import type { Unsubscribe } from '../unsubscribe';

/** The phone's Bluetooth as the key module reports it. */
export enum BleStateCode {
  Connected = 1,
  NotConnected = 2,
  /** Switched off, or the phone has none. */
  Off = 3,
  SwitchedOn = 4,
}

/** The state of a key in the key service; lists and the owner's status use the same numbers. */
export enum KeyStatusCode {
  Usable = 1,
  Frozen = 2,
  Revoked = 3,
  Expired = 4,
  ToDownload = 5,
}

export interface VehiclePermission {
  permissionType: number;
  /** Four digits; a command to the vehicle names the permission that it needs. */
  permissionMask: string;
  permissionDescription: string;
  isChoice: boolean;
}

export interface PermissionSet {
  permissionList: VehiclePermission[];
}

/** A vehicle that the user holds a key for. */
export interface DigitalKeyVehicle {
  vin: string;
  vehicleNumber: string;
  /** 1 when the vehicle's key is activated. */
  dkStatus: number;
  /** 0 owner's key, 1 any other. */
  dkType: number;
  dkId: string;
  deptId?: number;
}

export interface VehiclePage {
  pageSize: number;
  /** Pages count from 0. */
  pageNum: number;
  totalRecords: number;
  vehicleList: DigitalKeyVehicle[];
}

export interface DigitalKeyRecord {
  dkId: string;
  vin: string;
  status: number;
  isDownLoaded: 0 | 1;
  startTime: string;
  endTime: string;
  phoneNumber: string;
  /** The holder's name. */
  remark: string;
  permissionList: VehiclePermission[];
}

export interface OwnerDigitalKeyStatus {
  status: number;
  dkId: string;
}

export interface ShareLimit {
  maxAmount: number;
  useAmount: number;
  available: number;
}

export interface ShareDkEntity {
  vin: string;
  permissionBean: PermissionSet;
  sharePhoneNumber: string;
  shareUserName: string;
  keyType: number;
  times: number;
  /** Local "YYYY-MM-DD HH:mm:ss". */
  startTime: string;
  endTime: string;
}

/** A phone that holds the key. */
export interface DigitalKeyDevice {
  deviceId: string;
  mobileBrand: string;
  mobileModel: string;
}

/** The distances at which one key unlocks and locks the vehicle by itself. */
export interface CalibrationParam {
  carInsider: number;
  leftUnlock: number;
  rightUnlock: number;
  tailUnlock?: number;
  leftLock: number;
  rightLock: number;
  tailLock?: number;
  allLock: number;
  /** The key module's own; never sent back. */
  calibrationTag?: number;
}

/**
 * What the module answers with an event: "on", the name with a capital first letter, and "Success" or "Failure".
 * An event doesn't say which request it answers.
 */
export interface KeyRequests {
  getVehicleList(pageNum: number, pageSize: number): VehiclePage;
  activateDigitalKey(vins: string[], authToken: string | null): string[];
  downloadDigitalKey(vin: string, dkId: string, authToken: string | null): unknown;
  getShareDigitalKeyLimit(vin: string): ShareLimit;
  shareDigitalKey(entity: ShareDkEntity): unknown;
  repealShareDigitalKey(vin: string, dkId: string): unknown;
  getSharedDigitalKeyList(vin: string, type: number, pageNum: number, pageSize: number): DigitalKeyRecord[];
  getOwnerDigitalKeyStatus(vin: string): OwnerDigitalKeyStatus;
  getOwnerAuthorizationDigitalKeyList(
    vin: string,
    dkStatus: number,
    pageNum: number,
    pageSize: number,
  ): DigitalKeyRecord[];
  deleteOwnerAuthorizationDigitalKey(vin: string, dkIds: string[]): unknown;
  getDeviceList(vin: string): DigitalKeyDevice[];
  cancelDevice(deviceId: string, vin: string): unknown;
  giveBackDigitalKey(vin: string, dkId: string): unknown;
  /** 1 when the key service has distances for the vehicle. */
  calibrationParamDownload(vin: string): number;
  getCalibrationParam(dkId: string): CalibrationParam;
  modifyUserCalibrationParam(dkId: string, param: CalibrationParam): boolean;
  recoverCalibrationParam(dkId: string): boolean;
}

export type KeyRequest = keyof KeyRequests;

export interface KeyFailure {
  message?: string;
}

type Answers = { [K in KeyRequest as `on${Capitalize<K>}Success`]: ReturnType<KeyRequests[K]> };
type Refusals = { [K in KeyRequest as `on${Capitalize<K>}Failure`]: KeyFailure };

export interface KeyEvents extends Answers, Refusals {
  onInitStatusChange: boolean;
  onSDKException: { method: string; error: string };
  onSetCurrentDigitalKey: boolean;

  onConnectVehicleSuccess: void;
  /** A reason; as a text it is meant for the user. */
  onConnectVehicleFailure: unknown;
  onConnectVehiclePairingError: unknown;
  onDisconnectVehicleSuccess: void;
  onDisconnectVehicleFailure: unknown;
  onBleStateChange: BleStateCode;

  onKeepAliveConnectSuccess: unknown;
  onKeepAliveConnectFailure: unknown;
  onStopKeepAliveSuccess: void;
  onStopKeepAliveFailure: unknown;
  /** iOS: 1 the vehicle came into range, 2 it left it, 0 keep-alive has stopped. */
  onKeepAliveRegionChange: number;

  /** The bytes that a vehicle answered or reported; type 1 answers a control command, 2 a data transfer. */
  onCommandResponseData: { type: number; data: number[] };
  /** The type of the command that the vehicle did not answer in time. */
  onCommandResponseTimeout: number;
  onCommandResponseNoPermission: void;
  onCommandResponseFailure: unknown;
}

export interface KeyModuleStart {
  userId: string;
  baseUrl: string;
  requestHeader: Record<string, string>;
  isLog: boolean;
  accessKey: string;
  secretKey: string;
  /** Read on iOS only. */
  securityPolicy: {
    caCertPath: string;
    clientCertPath: string;
    clientCertPwd: string;
    verifyServerCertificate: boolean;
    verifyDomain: boolean;
  };
}

export interface BleLinkConfig {
  /** Sizes in bytes, times in ms. */
  validMTULength: number;
  maxMTULength: number;
  serviceUUID: string;
  readUUID: string;
  writeUUID: string;
  scanTimeOut: number;
  sendTimeOut: number;
}

/** The native digital-key module: it talks to the key service and, over Bluetooth, to the vehicle's key unit. */
export interface KeyModule {
  /** Without a module the calls below fail, all with the same text, and no event ever comes. */
  readonly available: boolean;

  init(start: KeyModuleStart): Promise<boolean>;
  setConfig(config: BleLinkConfig): Promise<boolean>;
  isSDKInitialized(): Promise<boolean>;
  destroy(): Promise<unknown>;
  /** Delivers the events that the phone kept while the app was not running. */
  sendCachedEvents(): Promise<void>;

  /** Connects to the vehicle of the current key; the outcome comes as an event. */
  connectVehicle(): Promise<unknown>;
  disconnectVehicle(): Promise<unknown>;
  getBleState(): Promise<BleStateCode>;
  /** Starts the "onBleStateChange" events. */
  watchBleState(): Promise<void>;
  isBluetoothEnabled(): Promise<boolean>;
  getBlePin(vin: string): Promise<string>;

  /** The module connects by itself whenever the vehicle is near, also while the app is not running. */
  startKeepAlive(): Promise<unknown>;
  stopKeepAlive(): Promise<unknown>;

  /** Hands a request to the module; this ends at once, and the answer comes as an event. */
  ask<K extends KeyRequest>(name: K, ...args: Parameters<KeyRequests[K]>): Promise<void>;
  /** Answered by "onSetCurrentDigitalKey"; an empty id takes the current key away. */
  setCurrentDigitalKey(dkId: string): Promise<void>;
  pushDigitalKeyMessage(message: unknown): Promise<unknown>;

  /** Starts the delivery of the command events. */
  commandResponseListener(): void;
  /** Sends bytes to the connected vehicle. Throws when there is no module. */
  sendCommand(instruction: number[], permissionMask: string, type: number): void;

  on<E extends keyof KeyEvents>(event: E, listener: (payload: KeyEvents[E]) => void): Unsubscribe;
}
