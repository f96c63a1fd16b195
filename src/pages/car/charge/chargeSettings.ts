import { reqChargeConfig, reqChargeConfigCommit, type ChargeSettings } from '@/api/charge';
import { inOrder } from '@/core/newest';
import { accepted } from '@/core/reply';
import { takeUserTurns } from '@/core/userTurns';
import { commandedVin } from '@/services/commandedVehicle';
import { chargeModel } from '@/store/models/chargeModel';

export type ChargeChange = Partial<Pick<ChargeSettings, 'chargeWarnFlag' | 'maxLimitSoc'>>;

const FULLEST = 80;
const inTurn = takeUserTurns();
const begin = inOrder();

/** Gives the cloud's settings of a vehicle, those too that the app knows nothing of, and shows them. */
export async function loadCharge(vin: string) {
  const isNext = begin();
  const data = accepted(await reqChargeConfig(vin), '充电配置加载失败!');
  if (vin === commandedVin() && isNext()) {
    const { maxLimitSoc, chargeWarnFlag } = chargeModel.getState().carCharge;
    chargeModel.changeState({
      ...data,
      maxLimitSoc: data?.maxLimitSoc || maxLimitSoc,
      chargeWarnFlag: data?.chargeWarnFlag ?? chargeWarnFlag,
    });
  }
  return data;
}

/**
 * Saves one setting; the others travel back as the cloud has them now, since somebody else may have changed them. Each
 * save begins when the one before has ended, and goes out though the driver has turned to another vehicle meanwhile.
 */
export const saveCharge = (vin: string, change: ChargeChange) =>
  inTurn(async () => {
    const data = await loadCharge(vin);
    const { carCharge } = chargeModel.getState();
    const settings =
      commandedVin() === vin
        ? {
            // The cloud may not name these two.
            batteryVoltageFlag: carCharge.rechargeStatus === 'open',
            intelligentChargeFlag: carCharge.switchStatus !== 'close',
            ...carCharge,
          }
        : data;
    const reply = await reqChargeConfigCommit({
      ...settings,
      vin,
      maxLimitSoc: settings?.maxLimitSoc || FULLEST,
      ...change,
    });
    accepted(reply, '充电配置修改失败!');
    if (commandedVin() !== vin) return;
    begin.outdate();
    chargeModel.changeState(change);
  });
