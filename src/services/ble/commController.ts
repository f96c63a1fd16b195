import { logError, logInfo } from '@/core/log';
import { keyModule } from '@/platform/keyModule';
import type { Unsubscribe } from '@/platform/unsubscribe';
import { hex } from './protocol';

/** What a request is, and what an event answers. */
export const CommandType = { Control: 1, DataTransfer: 2 } as const;

interface BleCommand {
  instruction: number[];
  permissionMask: string;
  type: number;
}

export interface ResponseCallbacks {
  responseData(type: number, data: number[]): void;
  responseTimeOut(type: number): void;
  responseNoPermission(): void;
  responseFailure(reason: unknown): void;
}

const TAG = '[BleCommController]';
const kinds: Record<number, string> = { 1: '控车指令', 2: '数据传输指令' };
const kindOf = (type: number) => kinds[type] ?? '未知类型';

let subscriptions: Unsubscribe[] = [];

/** The one place where command traffic meets the key module: it forwards and keeps nothing. */
export const BleCommController = {
  /** Throws when the module can't take the command, also when there is none. */
  sendCmd({ instruction, permissionMask, type }: BleCommand) {
    logInfo(`${TAG} 发送指令`, hex(instruction), {
      length: instruction.length,
      permissionMask,
      type: kindOf(type),
    });
    try {
      keyModule.sendCommand(instruction, permissionMask, type);
    } catch (error) {
      logError(`${TAG} ❌ 原生方法调用失败:`, error);
      throw error;
    }
  },

  /** The callbacks given last are the only ones. */
  cmdRespListener(callbacks: ResponseCallbacks) {
    subscriptions.forEach((unsubscribe) => unsubscribe());
    subscriptions = [
      keyModule.on('onCommandResponseData', ({ type, data }) => {
        logInfo(`${TAG} ${kindOf(type)}响应`, hex(data), { length: data.length });
        callbacks.responseData(type, data);
      }),
      keyModule.on('onCommandResponseTimeout', (type) => {
        logInfo(`${TAG} ${kindOf(type)}超时`);
        callbacks.responseTimeOut(type);
      }),
      keyModule.on('onCommandResponseNoPermission', () => {
        logInfo(`${TAG} 无权限`);
        callbacks.responseNoPermission();
      }),
      keyModule.on('onCommandResponseFailure', (reason) => {
        logInfo(`${TAG} 控车失败`, reason);
        callbacks.responseFailure(reason);
      }),
    ];
    keyModule.commandResponseListener();
  },
};
