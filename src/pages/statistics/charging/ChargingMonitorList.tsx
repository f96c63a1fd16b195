import IconChargingPile from '@tabler/icons-react-native/IconChargingPile';
import { useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { reqChargingMonitorList, type ChargingVehicle } from '@/api/chargeRecords';
import { PagedList } from '@/components/lists/PagedList';
import { Text } from '@/components/Text';
import { useShowNumber } from '@/components/vehicle/getShowNumber';
import { colors } from '@/core/colors';
import { repeatInForeground } from '@/core/foreground';
import { accepted, Refusal } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { usePages } from '@/core/usePages';
import { usePlaced } from '@/services/usePlaced';
import { ListTitle } from './ListTitle';

const POLL_MS = 10000;
const FAILED = '获取充电监控列表失败!';

async function loadCharging() {
  const records = accepted(await reqChargingMonitorList(), FAILED);
  return { records, total: records.length };
}

/** The trucks that are charging now, looked at every ten seconds. */
export function ChargingMonitorList() {
  const { bottom } = useSafeAreaInsets();
  /** The poll says once that it fails, until it has worked again. */
  const hasTold = useRef(false);
  const pages = usePages(
    async () => {
      const page = await loadCharging();
      hasTold.current = false;
      return page;
    },
    {
      idOf: ({ vin }) => vin,
      keep: ['pull'],
      onFailed: (error, load) => {
        if (load !== 'quiet' || !hasTold.current)
          showToast(error instanceof Refusal ? error.message : FAILED);
        hasTold.current = true;
      },
    },
  );
  const vehicles = usePlaced(pages.rows, '');

  // A slow answer is waited for: another request would make it outdated.
  const look = useEffectEvent(() => void (pages.running || pages.reload()));
  useEffect(() => repeatInForeground(() => look(), POLL_MS), []);

  return (
    <>
      {pages.running !== 'first' && pages.failed !== 'all' && (
        <ListTitle text="充电车辆" count={vehicles.length} />
      )}
      <PagedList
        pages={{ ...pages, rows: vehicles }}
        empty="暂无充电车辆"
        pullsWhenEmpty
        renderItem={({ item }) => <VehicleCard vehicle={item} />}
        contentContainerStyle={{
          paddingHorizontal: getScaleWidth(14),
          paddingBottom: bottom + getScaleWidth(12),
        }}
      />
    </>
  );
}

function VehicleCard({ vehicle }: { vehicle: ChargingVehicle & { address?: string } }) {
  const { soc = 0, lng, lat, address = '' } = vehicle;
  const number = useShowNumber(vehicle);
  const percent = Math.min(100, Math.max(0, soc));
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <IconChargingPile size={getScaleWidth(20)} strokeWidth={1.6} color={GREEN} />
        <Text style={styles.number} numberOfLines={1}>
          {number}
        </Text>
      </View>
      <View
        style={styles.track}
        accessible
        role="progressbar"
        aria-label="电量"
        aria-valuemin={0}
        aria-valuemax={100}
        aria-valuenow={percent}
      >
        <View style={[styles.fill, { width: `${percent}%` }]} />
        <View style={[styles.mark, { left: `${percent}%` }]}>
          <Text style={styles.soc}>{soc}%</Text>
        </View>
      </View>
      <Text style={styles.address} numberOfLines={1}>
        {lng && lat ? address : '未知位置'}
      </Text>
    </View>
  );
}

const GREEN = '#21CBAC';
const MARK = getScaleWidth(40);

const styles = StyleSheet.create({
  card: {
    marginBottom: getScaleWidth(12),
    padding: getScaleWidth(14),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(6) },
  number: { flexShrink: 1, fontSize: getScaleWidth(16), fontWeight: 'bold', color: colors.text },
  // The label rides at the end of the fill and needs half its width beside the bar.
  track: {
    height: getScaleWidth(8),
    marginVertical: getScaleWidth(16),
    marginHorizontal: MARK / 2,
    borderRadius: getScaleWidth(4),
    backgroundColor: colors.stripe,
  },
  fill: { height: '100%', borderRadius: getScaleWidth(4), backgroundColor: GREEN },
  mark: {
    position: 'absolute',
    top: -getScaleWidth(5),
    width: MARK,
    height: getScaleWidth(18),
    alignItems: 'center',
    justifyContent: 'center',
    marginLeft: -MARK / 2,
    borderRadius: getScaleWidth(9),
    backgroundColor: GREEN,
  },
  soc: { fontFamily: 'D-DIN-PRO-SemiBold', fontSize: getScaleWidth(12), color: colors.white },
  address: { fontSize: getScaleWidth(12), lineHeight: getScaleWidth(16), color: colors.textSoft },
});
