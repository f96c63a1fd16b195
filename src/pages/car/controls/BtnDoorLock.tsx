import { doors } from '@/services/commands/truck';
import { useModel } from '@/store/createModel';
import { doorModel } from '@/store/models/doorModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { ControlButton } from './ControlButton';
import { useControl } from './useControl';

/** Locks and unlocks all doors; dark while they are unlocked. */
export function BtnDoorLock() {
  const isMock = useModel(vehicleModel, ({ mock }) => mock);
  const isOpen = useModel(doorModel, (state) => (isMock ? state.mockCarDoor : state.carDoor) === 'open');
  const control = useControl(doors);
  return (
    <ControlButton
      label="门锁"
      state={isOpen ? '已解锁' : '已闭锁'}
      isOn={isOpen}
      onIcon={require('@/assets/images/car/icon_w_unlock.png')}
      offIcon={require('@/assets/images/car/icon_b_lock.png')}
      control={control}
      onPress={() => control.press(isOpen ? 'close' : 'open')}
    />
  );
}
