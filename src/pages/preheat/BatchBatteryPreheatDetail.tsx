import { preheatReservation } from '@/api/operateTask';
import type { ScreenProps } from '@/core/navigation';
import { ReservationDetail } from './reservations/ReservationDetail';

export default function BatchBatteryPreheatDetail({
  navigation,
  route,
}: ScreenProps<'BatchBatteryPreheatDetail'>) {
  const info = preheatReservation(route.params?.info) ?? {};
  return (
    <ReservationDetail
      navigation={navigation}
      info={info}
      type="批量电池预约加热"
      vehicles={info.plateNumber}
    />
  );
}
