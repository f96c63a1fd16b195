import type { ChargeSettings, RechargeSettings } from '@/api/charge';
import type { CloudPart } from '../context';
import { fail, ok } from '../reply';
import { LOWEST_LIMIT, USUAL_LIMIT } from '../vehicles/plan';
import type { Truck } from '../vehicles/types';

const CONFIG = '/app/app-vehicle-manager/v1.0/battery-config';

/** The app knows nothing of the cheap hours: it sends back what it got, or they are lost. */
type Settings = ChargeSettings & { cheapHours?: string };

const charge: CloudPart = (app, cloud) => {
  const { trucks } = cloud;
  const cheapHours = new Map<string, string | undefined>();
  cloud.onReset(() => cheapHours.clear());

  const settingsOf = ({ vin, topUp, autoTopUp, maxLimitSoc, chargeWarnFlag }: Truck): Settings => ({
    vin,
    maxLimitSoc,
    chargeWarnFlag,
    cheapHours: cheapHours.has(vin) ? cheapHours.get(vin) : '23:00-07:00',
    batteryVoltageFlag: topUp === 'open',
    intelligentChargeFlag: autoTopUp === 'open',
  });

  app.get<{ Querystring: { vin?: string } }>(CONFIG, async (request) =>
    ok(settingsOf(cloud.requireVehicle(request, request.query.vin))),
  );

  app.post<{ Body: Partial<Settings> }>(CONFIG, async (request) => {
    const { maxLimitSoc = USUAL_LIMIT, chargeWarnFlag = true, ...settings } = request.body ?? {};
    const { vin } = cloud.requireVehicle(request, settings.vin, '3');
    if (!(maxLimitSoc >= LOWEST_LIMIT && maxLimitSoc <= 100)) return fail('充电上限应在50%到100%之间');
    cheapHours.set(vin, settings.cheapHours);
    trucks.change(vin, { maxLimitSoc, chargeWarnFlag: !!chargeWarnFlag });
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
