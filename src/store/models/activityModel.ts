import {
  reqActivityList,
  reqAdsParams,
  reqVehicleTypeTree,
  type ActivityRecord,
  type AdsParams,
  type VehicleTypeGroup,
} from '@/api/activity';
import { logError } from '@/core/log';
import { accepted } from '@/core/reply';
import { createModel, merge } from '../createModel';
import { withRecent } from '../recent';

interface ActivityState {
  adsParams?: AdsParams;
  activitys: ActivityRecord[];
  vehicleTypeTree: VehicleTypeGroup[];
}

/** Nothing for a visitor. */
const activityList = withRecent(async () => {
  const reply = await reqActivityList();
  return reply && accepted(reply, '活动加载失败');
});

const initial: ActivityState = { activitys: [], vehicleTypeTree: [] };

export const activityModel = createModel({
  name: 'activityModel',
  state: initial,
  reducers: { changeActivitys: merge<ActivityState> },
  effects: (model) => ({
    async loadAdsParams() {
      // Whoever asks for them can do without.
      const reply = await reqAdsParams().catch(() => undefined);
      if (reply?.code === 200) model.changeActivitys({ adsParams: reply.data });
      return model.getState().adsParams;
    },
    async loadActivitys(ask = activityList.ask) {
      const activitys = await ask();
      if (activitys) model.changeActivitys({ activitys });
    },
    async loadVehicleTypeTree() {
      model.changeActivitys({ vehicleTypeTree: accepted(await reqVehicleTypeTree(), '车型加载失败') });
    },
  }),
  // Start pictures and vehicle types are the same for everyone.
  survives: ['adsParams', 'vehicleTypeTree'],
});

export const loadAdsParams = () => activityModel.loadAdsParams();

/** At launch several screens want the activities. */
export const loadRecentActivitys = () => activityModel.loadActivitys(activityList.recent);

/** Picks the featured ones, which run at the moment; without an answer from those that are known. */
export async function loadMainActivity() {
  await loadRecentActivitys().catch((error) => logError('[activity]', error));
  const { activitys } = activityModel.getState();
  const runningActivitys = activitys.filter(({ recommend }) => recommend);
  return { hasActivity: runningActivitys.length > 0, runningActivitys, activitys };
}
