import type { ScreenProps } from '@/core/navigation';
import { PreheatPage } from './reservations/PreheatPage';
import { ReservationList } from './reservations/ReservationList';

const texts = {
  cancelled: '取消批量预约成功',
  refused: '取消批量预约失败',
  failed: '取消批量预约异常，请稍后重试',
  notLoaded: { refused: '获取批量电池预热记录失败', failed: '网络异常，请稍后重试' },
};

/** The battery preheats that were reserved for several vehicles at once. */
export default function BatchBatteryPreheat({ navigation }: ScreenProps<'BatchBatteryPreheat'>) {
  return (
    <PreheatPage
      navigation={navigation}
      title="批量电池预约加热"
      button={{ text: '新增预约', onPress: () => navigation.navigate('BatchBatteryPreheatAdd') }}
    >
      <ReservationList
        texts={texts}
        onPressDetail={(info) => navigation.navigate('BatchBatteryPreheatDetail', { info })}
      />
    </PreheatPage>
  );
}
