import { reqCheckInStatus, reqPointsInfo, type CheckInStatus } from '@/api/points';
import { createModel, merge } from '../createModel';
import { replyData } from '../replyData';

interface PointsState {
  points: number;
  checkInStatus?: CheckInStatus;
}

const initial: PointsState = { points: 0 };

export const pointsModel = createModel({
  name: 'pointsModel',
  state: initial,
  reducers: { changePoints: merge<PointsState> },
  effects: (model) => ({
    async loadPoints() {
      const points = await replyData(reqPointsInfo);
      if (points !== undefined) model.changePoints({ points });
    },
    async loadCheckInStatus() {
      const checkInStatus = await replyData(reqCheckInStatus);
      if (checkInStatus !== undefined) model.changePoints({ checkInStatus });
    },
  }),
});
