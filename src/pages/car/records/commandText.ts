import type { CtrlRecord } from '@/api/operateLog';

interface Entry {
  value: string;
  label: string;
  /** Each type counts its commands in its own way. */
  cmdList: { value: number; label?: string }[];
}

const onOff = [
  { value: 1, label: '开启' },
  { value: 2, label: '关闭' },
];

/** The names and numbers of the operation log; those of the commands themselves are others. */
export const CTRL_TYPES_CMDS: Entry[] = [
  {
    value: 'door_lock',
    label: '门锁',
    cmdList: [
      { value: 1, label: '关闭' },
      { value: 2, label: '开启' },
    ],
  },
  { value: 'veh_find', label: '寻车', cmdList: [] },
  { value: 'veh_preheat', label: '电池预热', cmdList: onOff },
  {
    value: 'veh_acCtrl',
    label: '空调',
    cmdList: [
      { value: 0, label: '关闭' },
      { value: 1, label: '开启' },
    ],
  },
  { value: 'low_battery_charge', label: '手动补电', cmdList: onOff },
  { value: 'low_battery_charge_on', label: '自动补电', cmdList: onOff },
  {
    value: 'pto_set',
    label: '取力器控制',
    cmdList: [
      { value: 1, label: '手刹关联设置' },
      { value: 2, label: '取力器转速设置' },
      { value: 3, label: '取力器转速调节' },
    ],
  },
  { value: 'charging_soc_limit_set', label: '充电限值设置', cmdList: [{ value: 1 }] },
];

/** What was asked of the vehicle. */
export function commandText({ type, cmd }: Pick<CtrlRecord, 'type' | 'cmd'>) {
  const entry = CTRL_TYPES_CMDS.find(({ value }) => value === type);
  if (!entry) return '未知';
  const command = entry.cmdList.find(({ value }) => value === cmd);
  return command?.label ? `${entry.label}-${command.label}` : entry.label;
}
