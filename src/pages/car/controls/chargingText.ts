const texts: Record<number, string> = {
  1: '充电中',
  4: '充电完成',
  254: '充电异常',
  255: '充电无效',
};

/** What the traction battery does, as the vehicle reports it. */
export const chargingText = (status: number | undefined) => texts[status ?? 0] ?? '未充电';
