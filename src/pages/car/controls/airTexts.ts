import { DEFAULT_TEMP_MAX, DEFAULT_TEMP_MIN } from '@/store/models/airModel';
import type { BleCommandRecord, BleCommandType } from '@/store/models/bleCommModel';

export const rangeFault = (temperature: number) => {
  if (temperature > DEFAULT_TEMP_MAX) return '空调温度已达到最高';
  if (temperature < DEFAULT_TEMP_MIN) return '空调温度已达到最低';
  return undefined;
};

const SHORTEST_RUN = 5;
const named = (names: Record<number, string>, data: number) => names[data] && `${names[data]}成功`;

const workModes: Record<number, string> = {
  1: '手动模式',
  2: '自动模式',
  3: '强制除霜模式',
  4: '制冷剂加注模式',
  5: 'ECO模式',
  6: '疲劳驾驶控制模式',
};

const successTexts: Partial<Record<BleCommandType, (data: number) => string | undefined>> = {
  acControl: (data) => named({ 1: '空调开启', 2: '空调关闭' }, data),
  acTemperature: () => '空调温度调节成功',
  acBlowGear: () => '风量调节成功',
  acTempMode: (data) => named({ 0: '吹风模式开启', 1: '制冷模式开启', 2: '制热模式开启' }, data),
  acWorkTime: (data) => `空调运行时长设置成功: ${data + SHORTEST_RUN}分钟`,
  acCycleMode: (data) => named({ 1: '内循环模式开启', 2: '外循环模式开启' }, data),
  acWorkMode: (data) => `${workModes[data] ?? '未知模式'}开启成功`,
};

/** What the vehicle has done on an air-conditioner command over Bluetooth. */
export const airSuccessText = ({ type, data }: BleCommandRecord) => successTexts[type]?.(data);
