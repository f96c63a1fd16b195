import { preheatReservation } from '@/api/operateTask';
import type { ScreenProps } from '@/core/navigation';
import { ReservationDetail } from './reservations/ReservationDetail';

export default function BatteryPreheatDetail({ navigation, route }: ScreenProps<'BatteryPreheatDetail'>) {
  const info = preheatReservation(route.params?.info) ?? {};
  return (
    <ReservationDetail
      navigation={navigation}
      info={info}
      type="电池预约加热"
      vehicles={info.plateNumber || info.vins}
    />
  );
}
