import { useEffect } from 'react';
import { useModel } from '@/store/createModel';
import { mineModel, resetUserInfo } from '@/store/models/mineModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { useRechargePrompt } from './controls/useRechargePrompt';
import { MainLayout } from './operate/MainLayout';
import { ScreenVehicleAcquisition } from './operate/ScreenVehicleAcquisition';
import { useCurrentVehicle } from './operate/useCurrentVehicle';

/** The vehicle control page, or the showroom for a user who has no vehicle to control. */
export default function VehicleOperate() {
  const recharge = useRechargePrompt();
  useCurrentVehicle(recharge);
  const role = useModel(mineModel, ({ userInfo }) => userInfo.appIdentity);
  const hasVehicle = useModel(vehicleModel, ({ mock }) => !mock);
  // A first vehicle brings a role that the record of a user without one doesn't know yet.
  const isRoleStale = hasVehicle && role === 0;
  useEffect(() => {
    if (isRoleStale) void resetUserInfo();
  }, [isRoleStale]);

  if (!role || !hasVehicle) return <ScreenVehicleAcquisition />;
  return (
    <>
      <MainLayout />
      {recharge.prompt}
    </>
  );
}
