/** One version of the trucks' software. */
export interface Release {
  /**
   * Not fit for comparing as text, where V10.0.0 would come before V3.2.0; the place in the list
   * gives the order.
   */
  version: string;
  /** The day it came out. */
  date: string;
  /** What it brings, as HTML. */
  notes: string;
}

/**
 * Each line becomes one item of a single list. Lines go in unescaped, so a literal < or & has to
 * be written as an HTML entity.
 */
const points = (...lines: string[]) => `<ul>${lines.map((line) => `<li>${line}</li>`).join('')}</ul>`;

/** Oldest first: the last one is what trucks are offered today. */
export const releases: Release[] = [
  { version: 'V1.0.0', date: '2023-03-15', notes: '<p>车辆出厂版本。</p>' },
  { version: 'V1.1.0', date: '2023-06-20', notes: points('支持远程查看胎压', '修复仪表偶尔黑屏的问题') },
  { version: 'V1.2.0', date: '2023-09-12', notes: points('支持设置充电限值', '优化快充时的电池温度控制') },
  { version: 'V1.3.0', date: '2023-12-05', notes: points('支持低压电池自动补电') },
  {
    version: 'V2.0.0',
    date: '2024-03-26',
    notes: points('全新仪表界面', '支持蓝牙数字钥匙', '下坡能量回收分为三档'),
  },
  { version: 'V2.1.0', date: '2024-06-18', notes: points('支持预约电池加热', '空调启动更快') },
  { version: 'V2.1.1', date: '2024-07-02', notes: '<p>修复个别车辆充电完成后未断开的问题。</p>' },
  { version: 'V2.2.0', date: '2024-09-24', notes: points('支持远程设置取力器', '续航估算参考近期载重') },
  { version: 'V2.3.0', date: '2024-12-17', notes: points('低温下续航估算更准', '优化坡道起步') },
  {
    version: 'V3.0.0',
    date: '2025-04-15',
    notes: points('支持远程升级', '整车控制器与电池管理系统协同标定'),
  },
  {
    version: 'V3.1.0',
    date: '2025-08-19',
    notes: points('长下坡时自动调节能量回收强度', '仪表增加充电桩导航', '修复倒车影像延迟'),
  },
  {
    version: 'V3.2.0',
    date: '2025-12-09',
    notes:
      '<p><b>更省电</b></p>' +
      points('满载爬坡时按坡度分配扭矩，百公里电耗约降低 3%', '驻车后更早进入休眠，减少低压电池消耗') +
      '<p><b>更安心</b></p>' +
      points(
        '胎压与胎温异常时，仪表、手机同时提醒',
        '蓝牙钥匙在弱信号停车场内连接更快，离车后自动落锁更可靠',
        '充电枪未完全锁止时给出明确提示，不再反复重试',
      ) +
      '<p><b>修复的问题</b></p>' +
      points('低温冷启动后空调偶尔不出热风', '个别车型续航里程跳变'),
  },
];

/**
 * Chosen by position, not by date: a release added anywhere but at the end is not offered as the
 * newest.
 */
export const newest = releases[releases.length - 1];

/**
 * HTML like the notes of a release, so it has to be shown as such.
 */
export const installNotes = points(
  '安装约需 30 分钟，期间车辆无法启动，也不能远程控制。',
  '请将车辆停在平坦、安全、网络良好的位置，不要停在充电车位。',
  '安装时请勿断开低压电源总开关。安装完成后，座椅、空调等个人设置保持不变。',
);

/**
 * Plain text, unlike the notes above, one condition an entry. The 25% is only wording here, so a
 * check of the charge needs its own number.
 */
export const preconditions = [
  '停靠在安全地区，且处于P挡。',
  '电量大于25%。',
  '车辆未在充电，充电枪已拔出。',
  '确认开启驻车制动。',
  '确认网络连接正常。',
];
