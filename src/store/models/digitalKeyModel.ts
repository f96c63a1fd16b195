import { DKMS_ACCESS_KEY, DKMS_HOST_BASE, DKMS_SECRET_KEY } from '@/core/config';
import type { BleLinkConfig, KeyModuleStart } from '@/platform/keyModule/types';
import { createModel, merge } from '@/store/createModel';

/** What the signed-in user may do with a key of the current vehicle. */
export const DigitalKeyStatus = {
  NO_KEY: 'no_key',
  CAN_ACTIVATE: 'can_activate',
  CAN_DOWNLOAD: 'can_download',
  NORMAL: 'normal',
} as const;
export type KeyStatus = (typeof DigitalKeyStatus)[keyof typeof DigitalKeyStatus];

/** The road that vehicle commands take: through the cloud or over Bluetooth. */
export type ConnectMode = '4g' | 'ble';

/** Why a Bluetooth connection waits behind a prompt. */
export type ConnectTrigger = 'auto_connect' | 'download_connect' | 'activate_connect';

/** 0 connecting, 1 connected, 2 disconnected */
type BluetoothStatus = 0 | 1 | 2;

export interface PendingConnection {
  trigger: ConnectTrigger;
  vin: string;
}

export interface DigitalKeyState {
  /** The key module is started for the current user. */
  bleInitStatus: boolean;
  bleConfigStatus: boolean;
  /** The Bluetooth link is in use: connected, or waiting for the module's automatic connection. */
  bleConnectStatus: boolean;
  connectMode: ConnectMode;
  currentUserId: string;
  bluetoothStatus: BluetoothStatus;
  /** The module connects by itself when the vehicle is near. */
  keepAliveStatus: boolean;
  digitalKeyStatus: KeyStatus;
  isCheckingKeyStatus: boolean;
  showBleReconnectGuide: boolean;
  hasBleScanPermission: boolean;
  showBlePermissionModal: boolean;
  pendingBlePermissionContext: PendingConnection | null;
  showPairingCodeModal: boolean;
  pendingPairingCodeContext: PendingConnection | null;
  /** The vehicle that the re-pairing guide names. */
  currentVehicleVin: string;
  /** When a connection was last asked for, in epoch ms. */
  lastConnectTime: number;
  bleConfig: BleLinkConfig;
  initConfig: KeyModuleStart;
  /** The pairing code read last, and the vehicle that asks for it. */
  blePin?: string;
  blePinVin?: string;
  /** When the vehicle last answered a heartbeat, in epoch ms. */
  lastHeartbeatTime?: number;
}

const initial: DigitalKeyState = {
  bleInitStatus: false,
  bleConfigStatus: false,
  bleConnectStatus: false,
  connectMode: '4g',
  currentUserId: '',
  bluetoothStatus: 2,
  keepAliveStatus: false,
  digitalKeyStatus: DigitalKeyStatus.NO_KEY,
  isCheckingKeyStatus: false,
  showBleReconnectGuide: false,
  hasBleScanPermission: true,
  showBlePermissionModal: false,
  pendingBlePermissionContext: null,
  showPairingCodeModal: false,
  pendingPairingCodeContext: null,
  currentVehicleVin: '',
  lastConnectTime: 0,
  bleConfig: {
    validMTULength: 225,
    maxMTULength: 500,
    serviceUUID: '02362aff-cf3a-11e1-efde-0002a5d5c51b',
    readUUID: '02362a11-cf3a-11e1-efde-0002a5d5c51b',
    writeUUID: '02362a10-cf3a-11e1-efde-0002a5d5c51b',
    scanTimeOut: 25000,
    sendTimeOut: 15000,
  },
  initConfig: {
    userId: '',
    baseUrl: DKMS_HOST_BASE,
    requestHeader: {},
    isLog: true,
    accessKey: DKMS_ACCESS_KEY,
    secretKey: DKMS_SECRET_KEY,
    securityPolicy: {
      caCertPath: '',
      clientCertPath: '',
      clientCertPwd: '',
      verifyServerCertificate: true,
      verifyDomain: true,
    },
  },
};

/** The phone as key of the current vehicle: its key, its link and the prompts that a connection waits for. */
export const digitalKeyModel = createModel({
  name: 'digitalKeyModel',
  state: initial,
  reducers: {
    changeState: merge<DigitalKeyState>,
    updateConnectMode: (state, connectMode: ConnectMode) => ({ ...state, connectMode }),
    updateDigitalKeyStatus: (state, digitalKeyStatus: KeyStatus) => ({ ...state, digitalKeyStatus }),
    updateBleReconnectGuide: (state, showBleReconnectGuide: boolean) => ({ ...state, showBleReconnectGuide }),
    toggleBlePermissionModal: (state, showBlePermissionModal: boolean) => ({
      ...state,
      showBlePermissionModal,
    }),
  },
  survives: ['hasBleScanPermission'],
});
