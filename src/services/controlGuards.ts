import { ControlType, type ControlCode } from '@/api/vehicleSocket';
import { showToast } from '@/core/toast';
import { getUserInfo, mineModel } from '@/store/models/mineModel';
import { vehicleModel } from '@/store/models/vehicleModel';

/** The demo vehicle, and one that isn't known yet, offer everything. */
export function offersControl(type: ControlCode) {
  const { mock, currentCar } = vehicleModel.getState();
  if (mock || !currentCar) return true;
  return !!currentCar.operateTypeList?.some(({ operateKey }) => operateKey === type);
}

/** True when the current vehicle does NOT offer the control: the caller stops, and the user has been told. */
export function enableControl(controlType: ControlCode, showTip: boolean) {
  if (offersControl(controlType)) return false;
  if (showTip) {
    showToast(
      controlType === ControlType.CTRL_TYPE_HVAC
        ? '当前车辆配置暂不支持空调控制！'
        : '当前车辆配置不支持远程控车！',
    );
  }
  return true;
}

/** True when the user must pass the real-name check before a command. When nobody can tell, the cloud decides. */
export async function authDisabled() {
  const known = mineModel.getState().userInfo;
  const user = known.id ? known : (await getUserInfo().catch(() => undefined))?.data;
  return !!user?.id && user.authStatus !== 1;
}
