import { logError, logInfo } from '@/core/log';
import { bleCommModel, type BleCommandRecord, type BleCommandType } from '@/store/models/bleCommModel';
import { currentVin } from '@/store/models/vehicleModel';
import { isSwitching, SWITCHING } from '../commandedVehicle';
import { getDynamicTimeoutMinutes } from '../controlTimer';
import { BleCommController, CommandType } from './commController';
import { endCommand, getCurrentExecutingCommand, limitCommand, takeSerialNumber } from './currentCommand';
import { QuorCarBluetoothProtocol, RequestCommand } from './protocol';

interface ControlCommand {
  type: BleCommandType;
  subCommand: number;
  data: number;
  permissionMask: string;
  commandType: number;
}

export interface SimpleCommand {
  subCommand: number;
  data: number;
  serialNumber: number;
  isStatusQuery?: boolean;
  timeout?: number;
}

const LONGEST_TIMEOUT = 0xffff;

export function buildSimpleCommand({
  subCommand,
  data,
  serialNumber,
  isStatusQuery = false,
  timeout,
}: SimpleCommand) {
  return QuorCarBluetoothProtocol.buildCommand(
    isStatusQuery ? RequestCommand.StatusQuery : RequestCommand.Control,
    serialNumber,
    subCommand,
    data,
    isStatusQuery ? undefined : timeout,
  );
}

/** Why a command can't go out now. */
function refusalOf({ permissionMask, commandType, data }: ControlCommand) {
  const { commInitStatus, debugMode } = bleCommModel.getState();
  if (isSwitching()) return SWITCHING;
  if (!permissionMask) return '权限掩码不能为空';
  if (commandType !== CommandType.Control && commandType !== CommandType.DataTransfer)
    return '无效的指令类型';
  if (data < 0 || data > 255) return '数据值超出范围(0-255)';
  if (!commInitStatus && !debugMode) return '蓝牙控制模块未初始化，请先连接车辆';
  const executing = getCurrentExecutingCommand();
  return executing && `${executing.typeText}指令正在执行中，请等待当前操作完成`;
}

function refuse(reason: string) {
  logError('[bleCommModel] 发送控制指令失败:', reason);
  bleCommModel.updateErrorMessage(reason);
  return undefined;
}

const newId = () => `cmd_${Date.now()}_${Math.random().toString(36).slice(2, 11)}`;

/**
 * Sends one command and returns its id, or nothing when it could not go out; `errorMessage` of the model then says
 * why. From the busy test to the recorded command nothing else can run, so a second press never slips in between.
 */
export function sendControlCommand(command: ControlCommand): string | undefined {
  logInfo('[bleCommModel] 发送控制指令', command);
  const refusal = refusalOf(command);
  if (refusal) return refuse(refusal);

  const now = Date.now();
  const sn = takeSerialNumber();
  const wait = getDynamicTimeoutMinutes() * 60000;
  const vin = currentVin();
  const record: BleCommandRecord = { ...command, id: newId(), status: 'sending', timestamp: now, sn, vin };
  const current = { ...record, sendTime: now };
  limitCommand(record.id, wait);
  bleCommModel.addCommandToHistory(record);
  bleCommModel.changeState({ currentCommand: current, lastOperationTime: now, errorMessage: '' });
  try {
    const { subCommand, data, permissionMask, commandType } = command;
    const timeout = Math.min(wait, LONGEST_TIMEOUT);
    const instruction = buildSimpleCommand({ subCommand, data, serialNumber: sn, timeout });
    BleCommController.sendCmd({ instruction, permissionMask, type: commandType });
    return record.id;
  } catch (error) {
    // It never left the phone: waiting for an answer would only block the next press.
    const errorMessage = (error instanceof Error && error.message) || '发送失败';
    endCommand(current, { status: 'failed', errorMessage, reason: '发送失败' });
    return refuse(errorMessage);
  }
}
