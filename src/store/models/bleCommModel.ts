import { DEBUG_MODE } from '@/core/flags';
import { createModel, merge } from '../createModel';

export type BleCommandStatus = 'pending' | 'sending' | 'success' | 'failed' | 'timeout';

const commandTypes = [
  'vehicleWakeUp',
  'doorUnlockLock',
  'windowUpDown',
  'carFinding',
  'seatHeating',
  'seatHeatingGear',
  'seatVentilation',
  'seatVentilationGear',
  'btReserve1',
  'btReserve2',
  'btReserve3',
  'btReserve4',
  'btReserve5',
  'btReserve6',
  'acControl',
  'acTempMode',
  'acCycleMode',
  'acWorkMode',
  'acWorkTime',
  'acBlowGear',
  'acTemperature',
] as const;
export type BleCommandType = (typeof commandTypes)[number];

/** One command sent to the vehicle over Bluetooth. */
export interface BleCommandRecord {
  id: string;
  type: BleCommandType;
  subCommand: number;
  data: number;
  status: BleCommandStatus;
  timestamp: number;
  permissionMask: string;
  /** 1 control, 2 data transfer */
  commandType: number;
  sn: number;
  /** The vehicle that was on screen. */
  vin?: string;
  responseData?: number[];
  errorMessage?: string;
  responseTime?: number;
  /** Exists on the current command alone. */
  sendTime?: number;
}

interface State {
  /** The reply callbacks are registered and the channel may send. */
  commInitStatus: boolean;
  /** The command that is executing, or one that has ended and waits to be cleared. */
  currentCommand: BleCommandRecord | null;
  /** Newest first. */
  commandHistory: BleCommandRecord[];
  responseListenerActive: boolean;
  lastResponseTime: number;
  errorMessage: string;
  supportedCommands: BleCommandType[];
  /** The serial number that the next request takes: 1 to 65535. */
  serialNumberCounter: number;
  lastHeartbeatTime: number;
  lastStatusQueryTime: number;
  lastOperationTime: number;
  debugMode: boolean;
}

const HISTORY_LIMIT = 100;
const HISTORY_KEPT_MS = 86400000;
const HISTORY_KEPT_AT_LEAST = 20;
const LAST_SERIAL_NUMBER = 65535;

const initialState: State = {
  commInitStatus: false,
  currentCommand: null,
  commandHistory: [],
  responseListenerActive: false,
  lastResponseTime: 0,
  errorMessage: '',
  supportedCommands: [...commandTypes],
  serialNumberCounter: 1,
  lastHeartbeatTime: 0,
  lastStatusQueryTime: 0,
  lastOperationTime: 0,
  debugMode: DEBUG_MODE,
};

const setter =
  <K extends keyof State>(key: K) =>
  (state: State, value: State[K]): State => ({ ...state, [key]: value });

interface CommandOutcome {
  id: string;
  status: BleCommandStatus;
  responseData?: number[];
  errorMessage?: string;
}

/** The state of the Bluetooth command channel; src/services/ble drives it. */
export const bleCommModel = createModel({
  name: 'bleCommModel',
  state: initialState,
  reducers: {
    changeState: merge<State>,
    updateCommInitStatus: setter('commInitStatus'),
    updateCurrentCommand: setter('currentCommand'),
    updateResponseListenerActive: setter('responseListenerActive'),
    updateLastResponseTime: setter('lastResponseTime'),
    updateErrorMessage: setter('errorMessage'),
    updateLastHeartbeatTime: setter('lastHeartbeatTime'),
    updateLastStatusQueryTime: setter('lastStatusQueryTime'),
    updateLastOperationTime: setter('lastOperationTime'),
    updateDebugMode: setter('debugMode'),

    updateCommandStatus(state, { id, status, responseData, errorMessage }: CommandOutcome): State {
      const responseTime = status === 'success' || status === 'failed' ? Date.now() : undefined;
      const changed = (record: BleCommandRecord) =>
        record.id === id ? { ...record, status, responseData, errorMessage, responseTime } : record;
      return {
        ...state,
        currentCommand: state.currentCommand && changed(state.currentCommand),
        commandHistory: state.commandHistory.map(changed),
      };
    },
    addCommandToHistory: (state, record: BleCommandRecord): State => ({
      ...state,
      commandHistory: [record, ...state.commandHistory].slice(0, HISTORY_LIMIT),
    }),
    clearCommandHistory: (state): State => ({ ...state, commandHistory: [] }),
    /** Drops what is older than a day, but never down to fewer than the newest twenty. */
    smartCleanHistory(state): State {
      const recent = state.commandHistory.filter(({ timestamp }) => Date.now() - timestamp < HISTORY_KEPT_MS);
      const commandHistory =
        recent.length < HISTORY_KEPT_AT_LEAST ? state.commandHistory.slice(0, HISTORY_KEPT_AT_LEAST) : recent;
      return { ...state, commandHistory };
    },
    updateSerialNumberCounter: (state): State => ({
      ...state,
      serialNumberCounter: (state.serialNumberCounter % LAST_SERIAL_NUMBER) + 1,
    }),
  },
  // The channel belongs to the phone and its link; only what was sent belongs to the user.
  survives: [
    'commInitStatus',
    'responseListenerActive',
    'serialNumberCounter',
    'lastHeartbeatTime',
    'lastStatusQueryTime',
    'lastOperationTime',
    'debugMode',
  ],
});
