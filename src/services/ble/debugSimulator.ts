import { wait } from '@/core/wait';
import { showToast } from '@/core/toast';
import type { VehiclePermission } from '@/platform/keyModule/types';
import { airModel, type AirStatus } from '@/store/models/airModel';
import { bleCommModel, type BleCommandRecord } from '@/store/models/bleCommModel';
import { bleKeyModel } from '@/store/models/bleKeyModel';
import { doorModel } from '@/store/models/doorModel';
import { isFleetMember, mineModel } from '@/store/models/mineModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { BluetoothControlService } from './controlService';
import { endCommand, findCommand } from './currentCommand';
import { QuorCarBluetoothProtocol, statusFields } from './protocol';
import { BluetoothStatusService } from './statusService';

/*
 * The Bluetooth road without a vehicle: a command goes out as a control would send it, and a made-up answer ends it.
 * Only the debug dialog uses this.
 */

export type DebugOutcome = 'success' | 'failed' | 'timeout';

interface DebugCommand {
  /** Words in a permission's description, the first permission with any of them is taken. */
  keywords: string[];
  /** The simulator's own codes; the command that really goes out carries the protocol's. */
  subCommand: number;
  data(action: string): number;
  send(action: string, permissionMask: string): string | undefined;
  sendText(action: string): string;
  actionText?(action: string): string;
  /** What a success changes in the app's state of the vehicle, by the record's data. */
  apply?(data: number): void;
}

const air = (changes: Partial<AirStatus>) => airModel.changeAirState(changes);
const modes = ['wind', 'cold', 'hot'] as const;
const modeOf = (action: string) => Math.max(modes.indexOf(action as (typeof modes)[number]), 0);

const commands = {
  doorUnlockLock: {
    keywords: ['门锁', '车门', '解锁', '上锁', 'door', 'lock'],
    subCommand: 2,
    data: (action) => Number(action === 'unlock'),
    send: (action, permissionMask) =>
      BluetoothControlService.sendDoorUnlockLockCommand({ unlock: action === 'unlock', permissionMask }),
    sendText: (action) => (action === 'unlock' ? '解锁' : '上锁'),
    apply: (data) => doorModel.changeState({ carDoor: data === 1 ? 'open' : 'close' }),
  },
  acControl: {
    keywords: ['空调', 'AC', '空调控制', 'air'],
    subCommand: 3,
    data: (action) => (action === 'on' ? 2 : 1),
    send: (action, permissionMask) =>
      BluetoothControlService.sendACControlCommand({ enable: action === 'on', permissionMask }),
    sendText: (action) => (action === 'on' ? '开启空调' : '关闭空调'),
    actionText: (action) => (action === 'on' ? '开启空调系统' : '关闭空调系统'),
    apply: (data) => air({ airStatus: data === 2 ? 'open' : 'close' }),
  },
  acTemperature: {
    keywords: ['空调', 'AC', '温度', 'temperature', '空调温度'],
    subCommand: 4,
    data: (action) => Number(action) - 16,
    send: (action, permissionMask) =>
      BluetoothControlService.sendACTemperatureCommand({ temperature: Number(action), permissionMask }),
    sendText: (action) => `设置温度${action}°C`,
    apply: (data) => air({ airCount: data + 16 }),
  },
  acBlowGear: {
    keywords: ['空调', 'AC', '风量', 'blow', '空调风量'],
    subCommand: 5,
    data: Number,
    send: (action, permissionMask) =>
      BluetoothControlService.sendACBlowGearCommand({ gear: Number(action), permissionMask }),
    sendText: (action) => `设置风量${action}档`,
    apply: (data) => air({ gear: data }),
  },
  acWorkTime: {
    keywords: ['空调', 'AC', '时长', '运行时长', 'work time'],
    subCommand: 6,
    data: (action) => Number(action) - 5,
    send: (action, permissionMask) =>
      BluetoothControlService.sendACWorkTimeCommand({ time: Number(action), permissionMask }),
    sendText: (action) => `设置运行时长${action}分钟`,
    apply: (data) => air({ time: data + 5 }),
  },
  acTempMode: {
    keywords: ['空调', 'AC', '模式', 'mode', '空调模式'],
    subCommand: 7,
    data: modeOf,
    send: (action, permissionMask) =>
      BluetoothControlService.sendACTempModeCommand({ mode: modeOf(action), permissionMask }),
    sendText: (action) => `设置模式${action}`,
    actionText: (action) => `设置${['吹风', '制冷', '制热'][modeOf(action)]}模式`,
    apply: (data) => air({ runModel: modes[data] ?? 'wind' }),
  },
  carFinding: {
    keywords: ['寻车', '找车', 'find', 'finding'],
    subCommand: 4,
    data: () => 1,
    send: (_, permissionMask) => BluetoothControlService.sendCarFindingCommand({ permissionMask }),
    sendText: () => '寻车',
  },
} satisfies Record<string, DebugCommand>;

export type DebugCommandKind = keyof typeof commands;
const commandOf = (kind: DebugCommandKind): DebugCommand => commands[kind];
const actionTextOf = ({ actionText, sendText }: DebugCommand, action: string) =>
  (actionText ?? sendText)(action);

// --- permissions --------------------------------------------------------------------------------------------

/** The list in which the simulator looks its masks up: the fleet's for its members, else the key's. */
export function getDebugPermissions(): Pick<VehiclePermission, 'permissionMask' | 'permissionDescription'>[] {
  const granted = vehicleModel.getState().currentCar?.bluetoothKeyAuths;
  if (isFleetMember(mineModel.getState()) && granted?.length) return granted;
  return bleKeyModel.getState().vehiclePermissions.permissionList ?? [];
}

export function getPermissionMaskByCommand(kind: DebugCommandKind) {
  const permissions = getDebugPermissions();
  const fitting = permissions.find(({ permissionDescription = '' }) =>
    commands[kind].keywords.some((keyword) => permissionDescription.includes(keyword)),
  );
  const permissionMask = (fitting ?? permissions[0])?.permissionMask || '0000';
  console.info(
    `[权限掩码] 指令: ${kind}, 权限: ${fitting?.permissionDescription ?? '未匹配'}, 掩码: ${permissionMask}`,
  );
  return permissionMask;
}

// --- commands -----------------------------------------------------------------------------------------------

const statusBytes: Record<DebugOutcome, number> = { success: 1, failed: 2, timeout: 3 };
const resultWords: Record<DebugOutcome, string> = { success: '成功', failed: '失败', timeout: '超时' };

/** Sends a command, notes one of its own beside it and answers that one after a second or two. */
export async function simulateCommand(kind: DebugCommandKind, action: string, outcome: DebugOutcome) {
  const command = commandOf(kind);
  const permissionMask = getPermissionMaskByCommand(kind);
  const now = Date.now();
  const record: BleCommandRecord = {
    id: `debug_${now}_${Math.random().toString(36).slice(2, 11)}`,
    type: kind,
    subCommand: command.subCommand,
    data: command.data(action),
    status: 'sending',
    timestamp: now,
    sendTime: now,
    sn: 1 + Math.floor(Math.random() * 255),
    permissionMask,
    commandType: 1,
  };
  command.send(action, permissionMask);
  bleCommModel.addCommandToHistory(record);
  bleCommModel.updateCurrentCommand(record);
  showToast(`已发送${command.sendText(action)}指令`);
  await wait(1000 + Math.random() * 1000);
  simulateResponse(kind, action, outcome, bleCommModel.getState().currentCommand?.sn ?? record.sn);
}

function simulateResponse(kind: DebugCommandKind, action: string, outcome: DebugOutcome, sn: number) {
  const record = findCommand(sn);
  if (!record) return showToast(`未找到匹配指令，忽略响应 (SN:${sn})`);
  const responseData = [statusBytes[outcome]];
  endCommand(record, { status: outcome, responseData, reason: '响应完成' }, 500);
  // The simulator's data are its own: what they mean has the last word.
  if (outcome === 'success' && record.type in commands) {
    commandOf(record.type as DebugCommandKind).apply?.(record.data);
  }
  const text = actionTextOf(commandOf(kind), action);
  showToast(`收到${text}${resultWords[outcome]}响应 (SN:${sn}) - 使用真实解析逻辑`);
}

/** Changes the app's state of the vehicle without any command. */
export function directUpdateState(kind: DebugCommandKind, action: string) {
  const command = commandOf(kind);
  command.apply?.(command.data(action));
  showToast(`已直接更新${actionTextOf(command, action)}状态`);
}

// --- status reports -----------------------------------------------------------------------------------------

type StatusField = (typeof statusFields)[number];
type ReportValues = Partial<Record<StatusField, number>>;

const flag = (value: unknown, on: string) => Number(value === on);
const seat = (value: unknown) => (value === 'on' ? 1 : 2);

/** The bytes that each kind of report sets. */
const reports = {
  doorLock: (value) => {
    const lock = 1 - flag(value, 'unlock');
    return { DCM_DriverDoorLockSts: lock, DCM_PassengerDoorLockSts: lock };
  },
  doorAjar: (value) => ({
    DCM_DriverDoorAjarSW: flag(value, 'open'),
    DCM_PassengerDoorAjarSW: flag(value, 'open'),
  }),
  acSystem: (value) => ({ ACSystemWorkSts: flag(value, 'on'), ACStartSts: flag(value, 'on') }),
  acStart: (value) => ({ ACStartSts: flag(value, 'on') }),
  ptcStart: (value) => ({ PTCStartSts: flag(value, 'on') }),
  acTemperature: (value) => ({ ACTemperatureSetting: Number(value) }),
  acBlowGear: (value) => ({ ACBlowGear: Number(value) }),
  acCycleMode: (value) => ({ AC_CircleMode: 1 - flag(value, 'internal') }),
  acWorkMode: (value) => ({ ACWorkMode: Number(value) }),
  seatHeating: (value) => ({ VDCU_SeatHeatedSts: seat(value), VDCU_SeatHeatedGearSts: flag(value, 'on') }),
  seatVentilation: (value) => ({
    VDCU_VehVentilatedSeatSts: seat(value),
    VDCU_VehVentilatedSeatGearSts: flag(value, 'on'),
  }),
  windowStatus: (value) => ({
    DCM_DriverWindowStatus: flag(value, 'open'),
    DCM_PassengerWindowStatus: flag(value, 'open'),
  }),
  vehiclePower: (value) => ({ VCU_PwrSts: flag(value, 'on'), VCU_VCUPDUPosition: 2 * flag(value, 'on') }),
} satisfies Record<string, (value: string | number) => ReportValues>;

export type DebugReportKind = keyof typeof reports;

/** What the vehicle would say of everything that the simulated report is not about. */
function currentValues(): ReportValues {
  const { airStatus, airCount, gear, runModel, roomTemp = 20 } = airModel.getState().airStatus;
  const isOn = Number(airStatus === 'open');
  const lock = Number(doorModel.getState().carDoor === 'close');
  return {
    VDCU_A: 1,
    KeyInsertStatus: 1,
    ACSystemWorkSts: isOn,
    ACStartSts: isOn && Number(runModel === 'cold'),
    PTCStartSts: isOn && Number(runModel === 'hot'),
    ACBlowGear: gear,
    ACTemperatureSetting: airCount,
    AC_ExternalTemp: 60,
    AC_InteriorTemp: roomTemp + 40,
    DCM_DriverDoorLockSts: lock,
    DCM_PassengerDoorLockSts: lock,
  };
}

export async function simulateStatusReport(kind: DebugReportKind, value: string | number) {
  const values: ReportValues = { ...currentValues(), ...reports[kind](value) };
  await wait(100);
  const report = QuorCarBluetoothProtocol.parseStatusResponseFromData(
    statusFields.map((field) => values[field] ?? 0),
  );
  BluetoothStatusService.getInstance().handleBluetoothStatusSync(report);
}
