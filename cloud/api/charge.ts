import type { ChargeSettings, RechargeSettings } from '@/api/charge';
import type { CloudPart } from '../context';
import { fail, ok } from '../reply';
import type { Truck } from '../vehicles/types';

const CONFIG = '/app/app-vehicle-manager/v1.0/battery-config';

/** What the user has set. The app knows nothing of the cheap hours: it sends back what it got, or they are lost. */
type Wishes = Pick<ChargeSettings, 'maxLimitSoc' | 'chargeWarnFlag'> & { cheapHours?: string };
const unchanged: Wishes = { maxLimitSoc: 80, chargeWarnFlag: true, cheapHours: '23:00-07:00' };

const charge: CloudPart = (app, cloud) => {
  const wishes = new Map<string, Wishes>();
  cloud.onReset(() => wishes.clear());

  const settingsOf = ({ vin, topUp, autoTopUp }: Truck): ChargeSettings & Wishes => ({
    vin,
    ...(wishes.get(vin) ?? unchanged),
    batteryVoltageFlag: topUp === 'open',
    intelligentChargeFlag: autoTopUp === 'open',
  });

  app.get<{ Querystring: { vin?: string } }>(CONFIG, async (request) =>
    ok(settingsOf(cloud.requireVehicle(request, request.query.vin))),
  );

  app.post<{ Body: Partial<ChargeSettings & Wishes> }>(CONFIG, async (request) => {
    const { vin, maxLimitSoc = 80, chargeWarnFlag = true, cheapHours } = request.body ?? {};
    const truck = cloud.requireVehicle(request, vin, '3');
    if (!(maxLimitSoc >= 50 && maxLimitSoc <= 100)) return fail('充电上限应在50%到100%之间');
    wishes.set(truck.vin, { maxLimitSoc, chargeWarnFlag: !!chargeWarnFlag, cheapHours });
    return ok(null);
  });

  app.get<{ Querystring: { vin?: string } }>('/app/vehicle-operate-v2/v1.0/recharge', async (request) => {
    const { topUp, autoTopUp } = cloud.requireVehicle(request, request.query.vin);
    const settings: RechargeSettings = {
      messageTipSoc: 50,
      messageTipBattery: 24.3,
      rechargeStatus: topUp,
      switchStatus: autoTopUp,
    };
    return ok(settings);
  });
};
export default charge;
