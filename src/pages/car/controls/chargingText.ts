const texts: Record<number, string> = {
  1: '充电中',
  4: '充电完成',
  254: '充电异常',
  255: '充电无效',
};

/** What the traction battery does, as the vehicle reports it; nothing before the first report. */
export const chargingText = (information: { rechargeStatus?: number }) =>
  Object.keys(information).length ? (texts[information.rechargeStatus ?? 0] ?? '未充电') : '';
