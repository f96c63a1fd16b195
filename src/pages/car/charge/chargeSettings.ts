import { reqChargeConfig, reqChargeConfigCommit, type ChargeSettings } from '@/api/charge';
import { accepted } from '@/core/reply';
import { takeTurns } from '@/core/turns';
import { commandedVin } from '@/services/commandedVehicle';
import { chargeModel } from '@/store/models/chargeModel';

export type ChargeChange = Partial<Pick<ChargeSettings, 'chargeWarnFlag' | 'maxLimitSoc'>>;

const FULLEST = 80;
const inTurn = takeTurns();

/** Brings the cloud's settings of a vehicle into the model, those too that the app knows nothing of. */
export async function loadCharge(vin: string) {
  const { code, data } = await reqChargeConfig(vin);
  if (code !== 200) throw new Error(`[charge] 充电配置加载失败: ${code}`);
  if (vin !== commandedVin()) return;
  const { maxLimitSoc, chargeWarnFlag } = chargeModel.getState().carCharge;
  chargeModel.changeState({
    ...data,
    vin,
    maxLimitSoc: data?.maxLimitSoc || maxLimitSoc,
    chargeWarnFlag: data?.chargeWarnFlag ?? chargeWarnFlag,
  });
}

/**
 * Saves one setting; the others travel back as the cloud gave them. Each save begins when the one before has ended, on
 * top of what that has changed. Gives whether there was still something to save: for a vehicle that the driver has
 * turned away from there isn't.
 */
export const saveCharge = (vin: string, change: ChargeChange) =>
  inTurn(async () => {
    if (commandedVin() === vin && chargeModel.getState().carCharge.vin !== vin) await loadCharge(vin);
    if (commandedVin() !== vin) return false;
    const { carCharge } = chargeModel.getState();
    const { rechargeStatus, switchStatus } = carCharge;
    const settings = {
      ...carCharge,
      // Since they were loaded the truck may have been told otherwise.
      ...(rechargeStatus && { batteryVoltageFlag: rechargeStatus === 'open' }),
      ...(switchStatus && { intelligentChargeFlag: switchStatus === 'open' }),
      maxLimitSoc: carCharge.maxLimitSoc || FULLEST,
      ...change,
    };
    accepted(await reqChargeConfigCommit(settings), '充电配置修改失败!');
    if (commandedVin() !== vin) return false;
    chargeModel.changeState(change);
    return true;
  });
