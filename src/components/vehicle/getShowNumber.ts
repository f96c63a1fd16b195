import { useModel } from '@/store/createModel';
import { mineModel } from '@/store/models/mineModel';

interface NumberedVehicle {
  plateNumber?: string;
  customNumbering?: string;
}

/** The number by which the user knows a vehicle: its custom number or its plate, as he has chosen. */
export function getShowNumber(
  vehicle: NumberedVehicle | null | undefined,
  isShowId = !!mineModel.getState().userInfo.isShowId,
): string {
  return (isShowId ? vehicle?.customNumbering : vehicle?.plateNumber) || '--';
}

/** The same for a component, which redraws when the user chooses the other number. */
export function useShowNumber(vehicle: NumberedVehicle | null | undefined) {
  const isShowId = useModel(mineModel, ({ userInfo }) => !!userInfo.isShowId);
  return getShowNumber(vehicle, isShowId);
}
