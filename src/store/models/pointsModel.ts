import { reqCheckInStatus, reqPointsInfo, type CheckInStatus } from '@/api/points';
import { inOrder } from '@/core/newest';
import { accepted } from '@/core/reply';
import { createModel, merge } from '../createModel';

interface PointsState {
  /** Missing until the cloud has told it. */
  points?: number;
  checkInStatus?: CheckInStatus;
}

const initial: PointsState = {};
const noTasks = { starterTask: [], dailyTask: [], advancedTask: [] };

export const pointsModel = createModel({
  name: 'pointsModel',
  state: initial,
  reducers: { changePoints: merge<PointsState> },
  effects: (model) => {
    const [beginPoints, beginStatus] = [inOrder(), inOrder()];
    return {
      async loadPoints() {
        const counts = beginPoints();
        const reply = await reqPointsInfo();
        if (!reply) return;
        const points = accepted(reply, '积分加载失败');
        if (points !== undefined && counts()) model.changePoints({ points });
      },
      async loadCheckInStatus() {
        const counts = beginStatus();
        const checkInStatus = accepted(await reqCheckInStatus(), '签到信息加载失败');
        if (checkInStatus && counts()) model.changePoints({ checkInStatus });
      },
      /** The user has checked in just now: right at once, however long the cloud takes to say the same. */
      addCheckIn(signDay: string[]) {
        beginStatus.outdate();
        const { checkInStatus } = model.getState();
        model.changePoints({ checkInStatus: { ...noTasks, ...checkInStatus, signDay } });
      },
    };
  },
});
