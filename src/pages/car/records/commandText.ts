/*
 * Turns a logged command's type and number into words: the type's label, joined with the command's
 * if it has one.
 */
import type { CtrlRecord, LoggedType } from '@/api/operateLog';

interface Entry {
  label: string;
  /** Each type counts its commands in its own way. */
  cmdList: { value: number; label?: string }[];
}

const onOff = [
  { value: 1, label: '开启' },
  { value: 2, label: '关闭' },
];

/**
 * Don't assume one numbering: 2 opens the door lock but switches the preheating off. The Record
 * type demands an entry for each LoggedType.
 */
const CTRL_TYPES_CMDS: Record<LoggedType, Entry> = {
  door_lock: {
    label: '门锁',
    cmdList: [
      { value: 1, label: '关闭' },
      { value: 2, label: '开启' },
    ],
  },
  veh_find: { label: '寻车', cmdList: [] },
  veh_preheat: { label: '电池预热', cmdList: onOff },
  veh_acCtrl: {
    label: '空调',
    cmdList: [
      { value: 0, label: '关闭' },
      { value: 1, label: '开启' },
    ],
  },
  low_battery_charge: { label: '手动补电', cmdList: onOff },
  low_battery_charge_on: { label: '自动补电', cmdList: onOff },
  pto_set: {
    label: '取力器控制',
    cmdList: [
      { value: 1, label: '手刹关联设置' },
      { value: 2, label: '取力器转速设置' },
      { value: 3, label: '取力器转速调节' },
    ],
  },
  charging_soc_limit_set: { label: '充电限值设置', cmdList: [{ value: 1 }] },
};

/** What was asked of the vehicle. */
export function commandText({ type, cmd }: Pick<CtrlRecord, 'type' | 'cmd'>) {
  // Compares with the table's own names, so a type outside it finds nothing and reads 未知.
  const entry = Object.entries(CTRL_TYPES_CMDS).find(([name]) => name === type)?.[1];
  if (!entry) return '未知';
  // Strict comparison: an unlisted number or a text such as '2' leaves just the type's label.
  const command = entry.cmdList.find(({ value }) => value === cmd);
  return command?.label ? `${entry.label}-${command.label}` : entry.label;
}
