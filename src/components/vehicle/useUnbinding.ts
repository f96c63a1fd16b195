import { reqUnBindVehicle } from '@/api/vehicleBinding';
import { accepted } from '@/core/reply';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { vehicleListSizeChange } from '@/core/vehicleEvents';
import { wait } from '@/core/wait';
import { currentVin, vehicleModel } from '@/store/models/vehicleModel';

/** The news of the unbinding can be read before the screen goes. */
const LEAVE_MS = 1000;

/** Takes a vehicle from the user's own; `leave` runs once the news can have been read. */
export function useUnbinding() {
  const { busy, run } = useAction();
  const unbind = ({ vin, plateNumber }: { vin: string; plateNumber?: string }, leave: () => void) =>
    run(
      async (isHere) => {
        accepted(await reqUnBindVehicle({ vin }), '车辆解绑失败');
        if (vin === currentVin()) vehicleModel.changeState({ unboundVin: vin });
        vehicleListSizeChange.emit();
        if (!isHere()) return;
        showToast('车辆解绑成功');
        await wait(LEAVE_MS);
        if (isHere()) leave();
      },
      { change: `解绑${plateNumber || vin}`, failed: '车辆解绑失败' },
    );
  return { busy, unbind };
}
