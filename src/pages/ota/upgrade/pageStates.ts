import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

/** What the upgrade screen shows. */
export enum PageType {
  /** The versions, and what can be done about them. */
  DEFAULT,
  SCHEDULED,
  /** What must hold before an installation begins at once. */
  IMMEDIATE,
  INSTALLING,
  SUCCESS,
  /** The truck has refused to begin. */
  CONDITIONS_NOT_MET,
  FAILED,
}

export interface Notice {
  title: string;
  content: string;
}

export const TIP_MODAL_CONFIG = {
  SCHEDULE: {
    title: '预约提示',
    content: '预约时间到达前，请确保车辆处于下电且未充电状态；预约时间到达后，车辆条件满足将执行更新。',
  },
  IMMEDIATE: { title: '安装提示', content: '立即安装前，请确保车辆处于下电且未充电状态。' },
  TASK_CHECK_FAILED: { title: '任务检测失败', content: '任务检测失败，请稍后重试' },
  TASK_CHECK_EXCEPTION: { title: '任务检测失败', content: '任务检测异常，请稍后重试' },
  TASK_FAILED: { title: '升级失败', content: '任务已失效，请等待后续推送' },
} satisfies Record<string, Notice>;

/** The tip that the user acknowledges before he goes on. */
export type TipType = 'SCHEDULE' | 'IMMEDIATE';

export const CLEAR_MODAL_CONFIG = { title: '确定取消当前预约升级任务？' };

export const ERROR_MESSAGES = {
  [PageType.CONDITIONS_NOT_MET]: {
    title: '升级条件不满足',
    description: '暂时无法进行新版本的安装',
    subDescription: '请退出重试',
  },
  [PageType.FAILED]: {
    title: '升级失败',
    /** Only where the cloud gives no reason. */
    description: '可能存在行车安全隐患',
    subDescription: '请联系售后服务中心',
  },
};

export const SUCCESS_MESSAGES = { title: '车辆软件版本升级成功' };
export const UPGRADING_MESSAGES = {
  title: '正在升级',
  notice: '安装过程中将无法使用车辆、远程操作受限',
};

/** In place of a version number that nobody has given. */
export const NO_VERSION = '--';

export const PROGRESS_CONFIG = {
  size: getScaleWidth(200),
  thickness: getScaleWidth(14),
  colors: { background: '#F0F0F0', progress: ['#86C7FF', colors.blue], animated: ['#86C7FF', colors.blue] },
} as const;
