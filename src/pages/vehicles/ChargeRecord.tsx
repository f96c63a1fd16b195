import dayjs from 'dayjs';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { reqEleChargeRecord } from '@/api/chargeRecords';
import { PagedList } from '@/components/lists/PagedList';
import { VehicleDayPage } from '@/components/vehicle/VehicleDayPage';
import type { ScreenProps } from '@/core/navigation';
import { accepted, Refusal } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { usePages } from '@/core/usePages';
import { usePlaced } from '@/services/usePlaced';
import { ChargeCard } from './charges/ChargeCard';

const FORM = 'YYYY-MM-DD HH:mm:ss';
const FAILED = '请求充电记录失败！';

/** The charges of one vehicle, day by day. */
export default function ChargeRecord({ navigation, route }: ScreenProps<'ChargeRecord'>) {
  return (
    <VehicleDayPage navigation={navigation} title="充电记录" params={route.params}>
      {({ vin }, day, presses) => <Charges vin={vin} day={day} presses={presses} />}
    </VehicleDayPage>
  );
}

/** All charges of the day: it never has more than one page. */
async function loadCharges(vin: string, day: string, current: number, pageSize: number) {
  const reply = await reqEleChargeRecord({
    vin,
    current: String(current),
    pageSize: String(pageSize),
    startTime: dayjs(day).startOf('day').format(FORM),
    endTime: dayjs(day).endOf('day').format(FORM),
  });
  const records = accepted(reply, FAILED)?.records;
  if (!records) throw new Refusal(FAILED);
  return { records, total: records.length };
}

function Charges({ vin, day, presses }: { vin: string; day: string; presses: number }) {
  const { bottom } = useSafeAreaInsets();
  const pages = usePages((page, size) => loadCharges(vin, day, page, size), {
    chosenBy: `${vin} ${day} ${presses}`,
    size: 100,
    keep: ['pull'],
    atReturn: 'app',
    onFailed: (_, load) => load === 'pull' && showToast(FAILED),
  });
  const charges = usePlaced(pages.rows);

  return (
    <PagedList
      pages={{ ...pages, rows: charges }}
      empty="暂无充电记录"
      renderItem={({ item }) => <ChargeCard charge={item} />}
      contentContainerStyle={{
        paddingTop: getScaleWidth(12),
        paddingHorizontal: getScaleWidth(14),
        paddingBottom: bottom + getScaleWidth(12),
      }}
    />
  );
}
