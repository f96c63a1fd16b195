import { ScrollView } from 'react-native';
import { SegmentCard } from '@/components/vehicle/SegmentCard';
import { VehicleDayPage } from '@/components/vehicle/VehicleDayPage';
import type { ScreenProps } from '@/core/navigation';

/** One vehicle's running segments, day by day: a sample, until the cloud offers them. */
export default function RunningRecord({ navigation, route }: ScreenProps<'RunningRecord'>) {
  return (
    <VehicleDayPage navigation={navigation} title="运行记录" params={route.params}>
      {(vehicle) => (
        <ScrollView>
          <SegmentCard onDetail={() => navigation.navigate('RunningDetail', vehicle)} />
        </ScrollView>
      )}
    </VehicleDayPage>
  );
}
