import { logError, logInfo, logWarn } from '@/core/log';
import { bleCommModel } from '@/store/models/bleCommModel';
import { digitalKeyModel } from '@/store/models/digitalKeyModel';
import { BleCommController, CommandType, type ResponseCallbacks } from './commController';
import { endCommand, findCommand, isExecuting } from './currentCommand';
import { isVehicleHeard } from './link';
import {
  CommandResponseStatus,
  hex,
  QuorCarBluetoothProtocol,
  ReplyCommand,
  SubCommand,
  type BleReplyFrame,
} from './protocol';
import { BluetoothStatusService } from './statusService';

type Outcome = { status: 'success' | 'failed' | 'timeout'; errorMessage?: string };

const outcomes: Record<number, Outcome> = {
  [CommandResponseStatus.RequestUnrecognized]: { status: 'failed', errorMessage: '请求未识别' },
  [CommandResponseStatus.Success]: { status: 'success' },
  [CommandResponseStatus.Fail]: { status: 'failed', errorMessage: '指令执行失败' },
  [CommandResponseStatus.Timeout]: { status: 'timeout', errorMessage: '指令执行超时' },
  [CommandResponseStatus.Invalid]: { status: 'failed', errorMessage: '无效指令' },
};

const outcomeOf = (byte: number): Outcome =>
  outcomes[byte] ?? { status: 'failed', errorMessage: `未知状态: 0x${hex([byte])}` };

function onControlReply({ sn, subCmd, data }: BleReplyFrame) {
  const record = findCommand(sn);
  // The heartbeat is a wake-up request too, but stands in no history.
  const isWakeUp = subCmd === SubCommand.VehicleWakeUp && data[0] === CommandResponseStatus.Success;
  if (isWakeUp && record?.type !== 'vehicleWakeUp') {
    digitalKeyModel.changeState({ lastHeartbeatTime: Date.now() });
    return;
  }
  if (!record) {
    logWarn('[bleCommModel] 没有找到匹配的指令，忽略响应。流水号:', sn);
    return;
  }
  endCommand(record, { ...outcomeOf(data[0]), responseData: data, reason: '响应完成' }, 500);
}

function onVehicleData(bytes: number[]) {
  const reply = QuorCarBluetoothProtocol.parseDataField(bytes);
  if (reply.cmd === ReplyCommand.Control) return onControlReply(reply);
  if (reply.cmd === ReplyCommand.StatusReport) {
    const report = QuorCarBluetoothProtocol.parseStatusResponseFromData(reply.data);
    return BluetoothStatusService.getInstance().handleBluetoothStatusSync(report);
  }
  logInfo('[bleCommModel] 未知响应:', hex(bytes));
}

/** The command that an event without a serial number speaks of: the one that executes, if any. */
function executing(event: string) {
  const { currentCommand } = bleCommModel.getState();
  if (isExecuting(currentCommand)) return currentCommand;
  logWarn(`[bleCommModel] ${event}，但没有正在执行的指令`);
  return undefined;
}

function isLinkUp() {
  if (isVehicleHeard()) return true;
  logInfo('[bleCommModel] 非蓝牙连接状态，忽略响应');
  return false;
}

const responseCallbacks: ResponseCallbacks = {
  responseData(type, data) {
    if (!isLinkUp()) return;
    bleCommModel.updateLastResponseTime(Date.now());
    if (type === CommandType.Control) {
      try {
        onVehicleData(data);
      } catch (error) {
        // What can't be read proves nothing: the command's own reply or its timer ends it.
        logError('[bleCommModel] 响应解析失败:', error, hex(data));
      }
      return;
    }
    const command = type === CommandType.DataTransfer ? executing('收到数据传输响应') : undefined;
    if (command?.commandType === CommandType.DataTransfer) {
      endCommand(command, { status: 'success', responseData: data, reason: '数据传输响应' });
    }
  },

  responseTimeOut(type) {
    if (!isLinkUp()) return;
    bleCommModel.updateLastResponseTime(Date.now());
    const command = executing('收到响应超时');
    if (!command) return;
    const errorMessage = `指令响应超时 (类型: ${type})`;
    endCommand(command, { status: 'timeout', errorMessage, reason: '响应超时' });
  },

  responseNoPermission() {
    const command = isLinkUp() && executing('收到无权限响应');
    if (command) endCommand(command, { status: 'failed', errorMessage: '无权限', reason: '无权限' });
  },

  responseFailure(reason) {
    const command = isLinkUp() && executing('收到失败响应');
    if (!command) return;
    const errorMessage = typeof reason === 'string' && reason ? reason : '控车请求出错！';
    endCommand(command, { status: 'failed', errorMessage, reason: '控车失败' });
  },
};

/** Returns true once the vehicle's answers reach the channel, nothing when there is no key module. */
export function startResponseListener() {
  try {
    BleCommController.cmdRespListener(responseCallbacks);
    bleCommModel.updateResponseListenerActive(true);
    return true;
  } catch (error) {
    logError('[bleCommModel] 启动响应监听器失败:', error);
    return undefined;
  }
}
