import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { reqVehicleCtrlRecords } from '@/api/operateLog';
import { PagedList } from '@/components/lists/PagedList';
import { VehicleDayPage, type DayVehicle } from '@/components/vehicle/VehicleDayPage';
import type { ScreenProps } from '@/core/navigation';
import { accepted, Refusal } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { usePages } from '@/core/usePages';
import { DefaultVIN } from '@/store/models/vehicleModel';
import { CtrlRecordCard } from './records/CtrlRecordCard';

const FAILED = '请求控车记录失败!';

/** Who asked what of a vehicle from afar, day by day. */
export default function VehicleCtrlRecords({ navigation, route }: ScreenProps<'VehicleCtrlRecords'>) {
  return (
    <VehicleDayPage navigation={navigation} title="控车记录" params={route.params}>
      {(vehicle, day, presses) => <Records vehicle={vehicle} day={day} presses={presses} />}
    </VehicleDayPage>
  );
}

/** All records of the day; nobody controls the demo vehicle. */
async function loadRecords(vin: string, day: string) {
  const records = vin === DefaultVIN ? [] : accepted(await reqVehicleCtrlRecords(vin, day), FAILED);
  return { records, total: records.length };
}

interface RecordsProps {
  vehicle: DayVehicle;
  day: string;
  presses: number;
}

function Records({ vehicle: { vin, customNumbering }, day, presses }: RecordsProps) {
  const { bottom } = useSafeAreaInsets();
  const pages = usePages(() => loadRecords(vin, day), {
    chosenBy: `${vin} ${day} ${presses}`,
    keep: ['pull'],
    onFailed: (error, load) => {
      // A refused first load speaks for itself.
      if (load === 'pull' || !(error instanceof Refusal)) showToast(FAILED);
    },
  });

  return (
    <PagedList
      pages={pages}
      empty="暂无控车记录"
      renderItem={({ item, index }) => <CtrlRecordCard data={{ ...item, customNumbering }} index={index} />}
      contentContainerStyle={{
        paddingTop: getScaleWidth(12),
        paddingHorizontal: getScaleWidth(15),
        paddingBottom: bottom + getScaleWidth(14),
      }}
    />
  );
}
