import { colors } from '@/core/colors';

interface ActivityBadge {
  text: string;
  ground: string;
  color: string;
}

const badges: Record<number, ActivityBadge> = {
  1: { text: '未开始', ground: colors.textFaint, color: colors.white },
  2: { text: '进行中', ground: colors.blue, color: colors.white },
  3: { text: '已结束', ground: colors.textFaint, color: colors.white },
};
const unknown: ActivityBadge = { text: '已结束', ground: '#4188A5', color: colors.textFaint };

/** Over an activity's picture: whether it is still to come, runs or has ended. */
export const activityBadge = (status = 0) => badges[status] ?? unknown;
