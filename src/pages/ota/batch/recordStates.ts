import { colors } from '@/core/colors';
/** What can become of a scheduled installation, by the record's status; 0 stands for all of them. */
export const recordStates: { text: string; color?: string }[] = [
  { text: '全部' },
  { text: '预约成功', color: '#53C100' },
  { text: '预约失败', color: colors.alarm },
  { text: '预约取消', color: '#FAAD14' },
  { text: '执行安装', color: '#1890FF' },
  { text: '安装完成', color: '#52C41A' },
  { text: '等待处理', color: '#722ED1' },
];

export const stateOf = (status = 0) => {
  const { text, color } = recordStates[status] ?? {};
  return color ? { text, color } : { text: '未知状态', color: '#8C8C8C' };
};
