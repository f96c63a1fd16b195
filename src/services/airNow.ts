import { useModel } from '@/store/createModel';
import { airModel } from '@/store/models/airModel';
import { vehicleModel } from '@/store/models/vehicleModel';

/** The air conditioner that is on screen: the truck's, or the demo vehicle's. */
export function airNow() {
  const { airStatus, mockAirStatus } = airModel.getState();
  return vehicleModel.getState().mock ? mockAirStatus : airStatus;
}

export function useAir() {
  const isMock = useModel(vehicleModel, ({ mock }) => mock);
  return useModel(airModel, ({ airStatus, mockAirStatus }) => (isMock ? mockAirStatus : airStatus));
}
