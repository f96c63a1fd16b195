import { ControlType } from '@/api/vehicleSocket';
import { showToast } from '@/core/toast';
import { optionPreHeat } from '@/services/cloudCommands';
import { useModel } from '@/store/createModel';
import { powerModel, type PreheatState } from '@/store/models/powerModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { preheatOutcome } from './buttonOutcomes';
import { isRefusal, useCloudResults } from './cloudResults';
import { ControlButton } from './ControlButton';
import { useCloudOutcome } from './useCloudOutcome';
import { useControl, type Command } from './useControl';

/** With these the cloud says that the battery is not being heated, whatever was last heard. */
const NOT_HEATING = [14, 18];

const preheat = (target: PreheatState): Command => ({
  timeoutText: target === 'open' ? '电池预热超时' : '停止预热超时',
  viaCloud: (vin, code) => optionPreHeat(vin, target, code),
  inDemo() {
    powerModel.changeState({ mockCarPower: target });
    showToast(target === 'open' ? '电池预热已开启' : '电池预热已停止');
  },
});

/** Starts and stops the preheating of the traction battery; dark while it runs. */
export function BtnHot() {
  const isMock = useModel(vehicleModel, ({ mock }) => mock);
  const isOn = useModel(powerModel, (power) => (isMock ? power.mockCarPower : power.carPower) === 'open');
  const control = useControl(ControlType.CTRL_TYPE_PREHEAT, isOn);

  useCloudOutcome(ControlType.CTRL_TYPE_PREHEAT, control, preheatOutcome);
  useCloudResults((result) => {
    if (isRefusal(result) && NOT_HEATING.includes(result.errCode ?? 0)) {
      powerModel.changeState({ carPower: 'close' });
    }
  });

  return (
    <ControlButton
      label="电池预热"
      state={isOn ? '加热中' : '未加热'}
      isOn={isOn}
      onIcon={require('@/assets/images/car/icon_w_hotheat.png')}
      offIcon={require('@/assets/images/car/icon_b_hotheat.png')}
      control={control}
      onPress={() => control.press(preheat(isOn ? 'close' : 'open'))}
    />
  );
}
