/*
 * Turns a remote-control message about the air conditioner into its subject, the texts for success
 * and failure, and the values it sets. The checks run in order and the first that fits wins; a
 * message that fits none gives undefined.
 */
import type { RemoteControlData } from '@/api/vehicleSocket';
import type { AirRunModel, AirStatus } from '@/store/models/airModel';
import { Kind, modeNames } from '../controls/airCommands';

/** What a command was about that the cloud answers, how its ending is told, and what the truck has set. */
export interface AirAnswer {
  about: 'power' | 'temperature' | 'fan' | 'runTime' | AirRunModel;
  done: string;
  failed: string;
  set?: Partial<AirStatus>;
}

const modes = Object.keys(modeNames) as AirRunModel[];

/** A refusal may name beside its `param` what was asked for. */
export function readAirAnswer({ param, ...data }: RemoteControlData): AirAnswer | undefined {
  // `param` is spread last, so its fields win over those of the same name beside it.
  const { onOff, operate, temp, ward, time, runModel } = { ...data, ...param } as Record<string, unknown>;
  if (onOff === Kind.Power && operate === 'open') {
    return { about: 'power', done: '空调开启成功，10分钟后自动关闭', failed: '空调开启失败' };
  }
  if (onOff === Kind.Power && operate === 'close') {
    return { about: 'power', done: '空调关闭成功', failed: '空调关闭失败' };
  }
  if (onOff === Kind.Temperature && Number(temp)) {
    // A temperature of 0 or one that isn't a number never gets here; '23.6' becomes 23.
    const set = { airCount: Math.trunc(Number(temp)) };
    return { about: 'temperature', done: '空调温度调节成功', failed: '空调温度调节失败', set };
  }
  if (ward) {
    // Takes the first run of digits, so 'gear 3' gives 3. Without digits this is NaN, which leaves
    // `set` empty just as 0 does.
    const gear = Number(/\d+/.exec(String(ward))?.[0]);
    return { about: 'fan', done: '调节风挡调节成功', failed: '空调风档调节失败', set: gear ? { gear } : {} };
  }
  if (onOff === Kind.RunTime && time) {
    const set = { time: Number(time) };
    return { about: 'runTime', done: '空调开启时间设置成功', failed: '空调开启时间设置失败', set };
  }
  const mode = modes.find((known) => known === runModel);
  if (!mode) return undefined;
  return { about: mode, done: `${modeNames[mode]}开启成功`, failed: `${modeNames[mode]}开启失败` };
}
