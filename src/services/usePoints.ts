import { useAnswer } from '@/core/useAnswer';
import { useModel } from '@/store/createModel';
import { pointsModel } from '@/store/models/pointsModel';

/** The user's balance, asked for at each return to the screen; what is known stays when it can't be had. */
export function usePoints() {
  const points = useModel(pointsModel, (state) => state.points);
  const { reload } = useAnswer(() => pointsModel.loadPoints(), '', { atReturn: true });
  return { points, reload };
}
