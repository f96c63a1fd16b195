import { preheat } from '@/services/commands/truck';
import { useModel } from '@/store/createModel';
import { powerModel } from '@/store/models/powerModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { ControlButton } from './ControlButton';
import { useControl } from './useControl';

/** Starts and stops the preheating of the traction battery; dark while it runs. */
export function BtnHot() {
  const isMock = useModel(vehicleModel, ({ mock }) => mock);
  const isOn = useModel(powerModel, (power) => (isMock ? power.mockCarPower : power.carPower) === 'open');
  const control = useControl(preheat);
  return (
    <ControlButton
      label="电池预热"
      state={isOn ? '加热中' : '未加热'}
      isOn={isOn}
      onIcon={require('@/assets/images/car/icon_w_hotheat.png')}
      offIcon={require('@/assets/images/car/icon_b_hotheat.png')}
      control={control}
      onPress={() => control.press(isOn ? 'close' : 'open')}
    />
  );
}
