import { ControlType, type RemoteControlResult } from '@/api/vehicleSocket';
import { isAbout, isOfCommand, refusalText, Result } from './cloudResults';

/** What an answer of the cloud means to a button; nothing when it is not the one that the button waits for. */
export interface Outcome {
  isDone: boolean;
  text?: string;
  vibrates?: boolean;
  /** It is told, but the button waits on. */
  keepsWaiting?: boolean;
}

export type ReadOutcome = (result: RemoteControlResult) => Outcome | undefined;

export const doorOutcome: ReadOutcome = (result) => {
  const { method, data } = result;
  if (method !== 'operate' || !data || !isAbout(result, ControlType.CTRL_TYPE_DOOR)) return undefined;
  const deed = { open: '解锁', close: '闭锁' }[String(data.param?.all)];
  if (data.result === Result.Success) {
    if (!data.tip) return { isDone: true };
    return { isDone: true, text: deed && `车门已${deed}`, vibrates: true };
  }
  if (data.result === Result.Failure && data.tip) return { isDone: false, text: deed && `车门${deed}失败` };
  return undefined;
};

export const alarmOutcome: ReadOutcome = (result) => {
  const { data } = result;
  if (!data?.tip || !isOfCommand(result) || !isAbout(result, ControlType.CTRL_TYPE_ALARM)) return undefined;
  const isKnown = data.param?.operate === 'whistleLight';
  if (data.result === Result.Success) {
    return { isDone: true, text: isKnown ? '寻车已开启，请注意鸣笛和闪灯' : undefined };
  }
  if (data.result === Result.Failure) return { isDone: false, text: isKnown ? '寻车开启失败' : undefined };
  return undefined;
};

const preheatTexts: Record<string, [done: string, failed: string]> = {
  open: ['电池预热启动成功', '电池预热启动失败'],
  close: ['电池预热已停止', '电池预热停止失败'],
};

export const preheatOutcome: ReadOutcome = (result) => {
  const { code, data } = result;
  // The vehicle itself says why it can't.
  if (code >= 10700 && code <= 10723) {
    return { isDone: false, text: refusalText(result), keepsWaiting: data?.operate !== 'open' };
  }
  if (!data || !isOfCommand(result) || !isAbout(result, ControlType.CTRL_TYPE_PREHEAT)) return undefined;
  const texts = preheatTexts[String(data.param?.operate)];
  if (!texts) return undefined;
  if (data.result === Result.Success) return { isDone: true, text: texts[0] };
  if (data.result === Result.Failure && data.tip) return { isDone: false, text: texts[1] };
  return undefined;
};
