import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { LoadingPage } from '@/components/page/LoadingPage';
import { NetworkError } from '@/components/page/NetworkError';
import { repeatInForeground } from '@/core/foreground';
import { reqCurrentVehicle } from '@/services/currentVehicle';
import { useModel } from '@/store/createModel';
import { loginTipModel } from '@/store/models/loginTipModel';
import { mineModel, resetUserInfo } from '@/store/models/mineModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { useRechargePrompt } from './controls/useRechargePrompt';
import { MainLayout } from './operate/MainLayout';
import { useCurrentVehicle } from './operate/useCurrentVehicle';
import { Showroom } from './Showroom';

const RETRY_MS = 10000;

async function reload() {
  await Promise.all([reqCurrentVehicle(), resetUserInfo()]);
}

/**
 * The vehicle control page, or the showroom for a user who has no vehicle to control. Nobody who is signed in counts as
 * one before the cloud has said so.
 */
export default function VehicleOperate() {
  const recharge = useRechargePrompt();
  useCurrentVehicle(recharge);
  const role = useModel(mineModel, ({ userInfo }) => userInfo.appIdentity);
  const hasVehicle = useModel(vehicleModel, ({ mock }) => !mock);
  const isSettled = useModel(vehicleModel, (state) => state.isSettled);
  const hasFailed = useModel(vehicleModel, (state) => state.pageError);
  const isSignedIn = useModel(loginTipModel, ({ isLogin }) => isLogin === 2);
  const isAnswered = useModel(mineModel, (state) => state.isAnswered);
  const isUserLate = isSignedIn && !isAnswered && role === undefined;
  // A first vehicle brings a role that the record of a user without one doesn't know yet.
  const isRoleStale = hasVehicle && role === 0;
  useEffect(() => {
    if (isRoleStale) void resetUserInfo();
  }, [isRoleStale]);

  useEffect(() => {
    if (isUserLate) return repeatInForeground(() => void resetUserInfo(), RETRY_MS);
  }, [isUserLate]);

  if (!hasVehicle || !(role || isUserLate)) {
    const isLate = isUserLate || (isSignedIn && !isSettled);
    if (!isLate) return <Showroom />;
    return hasFailed ? <NetworkError onLoad={reload} style={styles.failure} /> : <LoadingPage />;
  }
  return (
    <>
      <MainLayout />
      {recharge.prompt}
    </>
  );
}

const styles = StyleSheet.create({ failure: { flex: 1 } });
