import IconChevronRight from '@tabler/icons-react-native/IconChevronRight';
import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { OnlineVehicleInfo } from '@/api/fleet';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { Text } from '@/components/Text';
import { useShowNumber } from '@/components/vehicle/getShowNumber';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { isPlace } from '@/core/place';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { liveVehicles } from '@/services/mergePositions';
import { useModel } from '@/store/createModel';
import { fleetModel } from '@/store/models/fleetModel';
import { useDepartmentName } from './detail/useDepartmentName';
import { Driver } from './Driver';
import { chargeOf, consumptionOf, NONE, offlineDays, reportTime } from './figures';
import { FleetStateTag, getVehicleStatusText } from './FleetStateTag';
import { useMonitorPoll } from './useMonitorPoll';

/** One vehicle of the fleet with its live figures. */
export default function VehicleDetail({ navigation, route }: ScreenProps<'VehicleDetail'>) {
  const params = route.params ?? {};
  useMonitorPoll();
  const vehicle = useModel(fleetModel, ({ locations }) =>
    params.vin ? liveVehicles(locations).get(params.vin) : undefined,
  );
  return (
    <Page>
      <TopBar navigation={navigation} text="车辆详情" />
      {vehicle ? (
        <Vehicle
          vehicle={vehicle}
          onMore={() =>
            navigation.navigate('VehicleInfo', {
              type: 2,
              vin: vehicle.vin,
              plateNumber: vehicle.plateNumber || params.plateNumber,
              deptId: vehicle.deptId || params.deptId,
            })
          }
        />
      ) : (
        <View style={styles.none}>
          <Text style={styles.noneText}>暂无车辆信息</Text>
        </View>
      )}
    </Page>
  );
}

/** Labels, values and units, in two columns. */
const figuresOf = (vehicle: OnlineVehicleInfo) =>
  [
    ['当前速度', vehicle.speed, 'km/h'],
    ['剩余电量', chargeOf(vehicle), '%'],
    ['总里程', vehicle.totalMileage ?? 0, 'km'],
    ['今日里程', vehicle.todayMileage, 'km'],
    ['区间能耗', vehicle.energyConsumption, 'kWh'],
    ['百公里能耗', consumptionOf(vehicle), 'kWh'],
    ['续航里程', vehicle.rangeMileage, 'km'],
    ['离线时间', offlineDays(vehicle), '天'],
  ] as const;

const factsOf = (vehicle: OnlineVehicleInfo) => [
  ['车辆状态', getVehicleStatusText(vehicle.vehicleStatus)],
  ['充电状态', vehicle.rechargeStatus === 1 ? '充电中' : '未充电状态'],
  ['定位状态', isPlace(vehicle) ? '有效定位' : '无效定位'],
  ['上报时间', reportTime(vehicle.timestamp)],
];

function Vehicle({ vehicle, onMore }: { vehicle: OnlineVehicleInfo; onMore: () => void }) {
  const { bottom } = useSafeAreaInsets();
  const number = useShowNumber(vehicle);
  const department = useDepartmentName(vehicle);
  return (
    <ScrollView contentContainerStyle={[styles.content, { paddingBottom: bottom + getScaleWidth(14) }]}>
      <LinearGradient colors={['#DCE8FF', colors.white]} start={[0, 0]} end={[1, 1]} style={styles.card}>
        <View style={styles.head}>
          <Text style={styles.number} numberOfLines={1}>
            {number}
          </Text>
          <FleetStateTag state={vehicle.vehicleStatus} />
          <Driver
            driver={vehicle.driverInfo}
            nobody={NONE}
            onNoNumber={() => showToast('暂无司机电话')}
            color={colors.blue}
          />
        </View>
        <Text style={styles.department} numberOfLines={1}>
          {department}
        </Text>
      </LinearGradient>

      <View style={styles.card}>
        <View style={styles.heading}>
          <Text style={styles.title}>基础信息</Text>
          <Pressable
            accessibilityRole="button"
            onPress={onMore}
            style={({ pressed }) => [styles.more, pressed && styles.pressed]}
          >
            <Text style={styles.moreText}>更多车辆信息</Text>
            <IconChevronRight size={getScaleWidth(14)} color={colors.textFaint} />
          </Pressable>
        </View>
        <View style={styles.figures}>
          {figuresOf(vehicle).map(([label, value, unit]) => (
            <View key={label} style={styles.figure}>
              <Text style={styles.label}>{label}</Text>
              <Text style={styles.value}>
                {value ?? NONE} <Text style={styles.unit}>{unit}</Text>
              </Text>
            </View>
          ))}
        </View>
        {factsOf(vehicle).map(([label, value]) => (
          <View key={label} style={styles.row}>
            <Text style={styles.label}>{label}</Text>
            <Text style={styles.fact}>{value}</Text>
          </View>
        ))}
      </View>

      <LinearGradient colors={['#E7F7EA', colors.white]} start={[0, 0]} end={[1, 1]} style={styles.card}>
        <Text style={styles.label}>当前位置</Text>
        <Text style={styles.address} numberOfLines={2}>
          {vehicle.address || '未知位置'}
        </Text>
      </LinearGradient>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  none: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  noneText: { fontSize: getScaleWidth(14), color: colors.textFaint },
  content: { gap: getScaleWidth(12), padding: getScaleWidth(14) },
  card: { padding: getScaleWidth(16), borderRadius: getScaleWidth(12), backgroundColor: colors.white },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: getScaleWidth(8) },
  number: { maxWidth: '100%', fontSize: getScaleWidth(20), fontWeight: 'bold', color: colors.text },
  department: { fontSize: getScaleWidth(13), color: colors.textMuted },
  heading: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: { fontSize: getScaleWidth(16), fontWeight: 'bold', color: colors.text },
  more: { minHeight: 44, flexDirection: 'row', alignItems: 'center' },
  moreText: { fontSize: getScaleWidth(13), color: colors.textSoft },
  pressed: { opacity: 0.5 },
  figures: { flexDirection: 'row', flexWrap: 'wrap', marginBottom: getScaleWidth(8) },
  figure: { width: '50%', gap: getScaleWidth(4), paddingVertical: getScaleWidth(8) },
  label: { fontSize: getScaleWidth(13), color: colors.textSoft },
  value: { fontFamily: 'D-DIN-PRO-Bold', fontSize: getScaleWidth(20), color: colors.text },
  unit: { fontFamily: undefined, fontSize: getScaleWidth(12), color: colors.textSoft },
  row: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.line,
  },
  fact: { fontSize: getScaleWidth(14), fontVariant: ['tabular-nums'], color: colors.text },
  address: {
    marginTop: getScaleWidth(8),
    fontSize: getScaleWidth(15),
    lineHeight: getScaleWidth(22),
    color: colors.text,
  },
});
