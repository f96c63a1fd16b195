import {
  reqActivityList,
  reqAdsParams,
  reqVehicleTypeTree,
  type ActivityRecord,
  type AdsParams,
  type VehicleTypeGroup,
} from '@/api/activity';
import { withRecent } from '@/core/recent';
import { createModel, merge } from '../createModel';
import { replyData } from '../replyData';

interface ActivityState {
  adsParams?: AdsParams;
  activitys: ActivityRecord[];
  vehicleTypeTree: VehicleTypeGroup[];
}

const activityList = withRecent(() => replyData(reqActivityList));

const initial: ActivityState = { activitys: [], vehicleTypeTree: [] };

export const activityModel = createModel({
  name: 'activityModel',
  state: initial,
  reducers: { changeActivitys: merge<ActivityState> },
  effects: (model) => ({
    async loadAdsParams() {
      const adsParams = await replyData(reqAdsParams);
      if (adsParams !== undefined) model.changeActivitys({ adsParams });
      return model.getState().adsParams;
    },
    async loadActivitys(ask = activityList.ask) {
      const activitys = await ask();
      if (activitys !== undefined) model.changeActivitys({ activitys });
      return model.getState().activitys;
    },
    async loadVehicleTypeTree() {
      const vehicleTypeTree = await replyData(reqVehicleTypeTree);
      if (vehicleTypeTree !== undefined) model.changeActivitys({ vehicleTypeTree });
      return model.getState().vehicleTypeTree;
    },
  }),
  // Start pictures and vehicle types are the same for everyone.
  survives: ['adsParams', 'vehicleTypeTree'],
});

export const loadAdsParams = () => activityModel.loadAdsParams();

/** Loads the activities and picks the featured ones, which run at the moment. At launch several screens want them. */
export async function loadMainActivity() {
  const activitys = await activityModel.loadActivitys(activityList.recent);
  const runningActivitys = activitys.filter(({ recommend }) => recommend);
  return { hasActivity: runningActivitys.length > 0, runningActivitys, activitys };
}
