import IconBuilding from '@tabler/icons-react-native/IconBuilding';
import { useCallback, useMemo, useState } from 'react';
import { Image, ScrollView, StyleSheet, View, type Animated } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getFleetEnergyStatistics, type FleetEnergyData } from '@/api/energy';
import { ListRefresh } from '@/components/lists/ListRefresh';
import { FadingBar, useScrollOffset } from '@/components/page/FadingBar';
import { LoadingPage } from '@/components/page/LoadingPage';
import { TopBar } from '@/components/page/TopBar';
import { SegmentTabs } from '@/components/tabs/SegmentTabs';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { isIos } from '@/core/phone';
import { accepted, Refusal } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { useAnswer } from '@/core/useAnswer';
import { useModel } from '@/store/createModel';
import { fleetModel } from '@/store/models/fleetModel';
import { EnergyChart } from './fleet/EnergyChart';
import { figuresOf, fuelIn, shouldShowVehicleTypeSelector, type PeriodType } from './fleet/figures';
import { KPICards } from './fleet/KPICards';
import { rangeOf } from './fleet/periods';
import { TimeSelector } from './fleet/TimeSelector';
import { VehicleRankingTable } from './fleet/VehicleRankingTable';
import type { DayRange } from './periods/rangeRules';
import { fuelList, fuelNames, type Fuel } from './report/fuels';

const FAILED = '能耗数据请求失败';

async function loadEnergy(period: PeriodType, [startTime, endTime]: DayRange) {
  const type = period === 'custom' ? 'month' : period;
  const data = accepted(await getFleetEnergyStatistics({ startTime, endTime, type }), FAILED);
  if (!data) throw new Refusal(FAILED);
  return { data, period };
}

/** What the fleet's trucks have used, all together and one by one. */
export default function EnergyManagement({ navigation }: ScreenProps<'EnergyManagement'>) {
  const { top, bottom } = useSafeAreaInsets();
  const { offset, onScroll } = useScrollOffset();
  const fleetName = useModel(fleetModel, ({ fleetInfo }) => fleetInfo?.fleetName);
  const [period, setPeriod] = useState({ type: 'day' as PeriodType, range: rangeOf('day'), presses: 0 });
  const { type, range } = period;
  const [isPulled, setPulled] = useState(false);

  const { data, busy, reload } = useAnswer(() => loadEnergy(type, range), [type, ...range].join(' '), {
    atReturn: 'app',
    onFailed: (error) => showToast(error instanceof Refusal ? error.message : FAILED),
  });
  const [fuel, setFuel] = useState<Fuel>('electric');
  const found = data && fuelIn(data.data, fuel);
  if (found && found !== fuel) setFuel(found);

  const pull = async () => {
    setPulled(true);
    await reload();
    setPulled(false);
  };
  const whiteFrom = getScaleWidth(50) - (isIos ? 0 : top);

  return (
    <View style={styles.page}>
      <FadingBar
        offset={offset}
        fullAt={whiteFrom}
        clearTo={(whiteFrom * 100) / 255}
        whiteFrom={(whiteFrom * 100) / 255}
      >
        <TopBar navigation={navigation} text="能耗管理" />
      </FadingBar>
      <ScrollView
        onScroll={onScroll}
        scrollEventThrottle={16}
        refreshControl={
          <ListRefresh refreshing={isPulled} onRefresh={pull} progressViewOffset={getScaleWidth(240)} />
        }
        contentContainerStyle={{ paddingBottom: bottom + getScaleWidth(16) }}
      >
        <Image source={require('@/assets/images/fleet/bg_energy.png')} style={styles.picture} />
        <View style={styles.fleet}>
          {!!fleetName && <IconBuilding size={getScaleWidth(22)} strokeWidth={1.6} color={colors.blue} />}
          <Text style={styles.fleetName} numberOfLines={1}>
            {fleetName}
          </Text>
        </View>
        <TimeSelector
          {...period}
          onTypeChange={(chosen) =>
            setPeriod({ type: chosen, range: rangeOf(chosen), presses: period.presses + 1 })
          }
          onDateChange={(first, last) => setPeriod({ ...period, range: [first, last] })}
        />
        {busy ? (
          <LoadingPage background={false} style={styles.busy} />
        ) : (
          <>
            {data && shouldShowVehicleTypeSelector(data.data) && (
              <SegmentTabs
                small
                titles={fuelNames}
                selected={fuelList.indexOf(fuel)}
                onSelect={(index) => setFuel(fuelList[index])}
                style={styles.fuels}
              />
            )}
            <Figures loaded={data} fuel={fuel} offset={offset} />
          </>
        )}
      </ScrollView>
    </View>
  );
}

interface FiguresProps {
  /** Missing after a failed load. */
  loaded?: { data: FleetEnergyData; period: PeriodType };
  fuel: Fuel;
  offset: Animated.Value;
}

/** One fuel's figures; a row that is pressed adds its vehicle to the chart. */
function Figures({ loaded, fuel, offset }: FiguresProps) {
  const figures = useMemo(() => loaded && figuresOf(loaded.data, fuel), [loaded, fuel]);
  // Other figures begin without a marked row.
  const [marked, setMarked] = useState<{ in: typeof figures; id: string }>();
  const select = useCallback((id: string) => setMarked({ in: figures, id }), [figures]);
  const selected = marked?.in === figures ? marked?.id : undefined;
  const chart = useMemo(
    () => loaded && { line: figures?.line, fuel, period: loaded.period },
    [loaded, figures, fuel],
  );
  const vehicle = figures?.vehicles.find(({ vin }) => vin && vin === selected);
  return (
    <>
      <KPICards totals={figures && (figures.totals ?? {})} fuel={fuel} />
      <EnergyChart chart={chart} vehicle={vehicle} />
      {loaded && (
        <VehicleRankingTable
          vehicles={figures?.vehicles ?? []}
          fuel={fuel}
          period={loaded.period}
          selected={selected}
          onSelect={select}
          offset={offset}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.page },
  picture: { width: '100%', height: getScaleWidth(211) },
  fleet: {
    height: getScaleWidth(30),
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(8),
    marginTop: -getScaleWidth(115),
    marginBottom: getScaleWidth(16),
    paddingHorizontal: getScaleWidth(18),
  },
  fleetName: { flexShrink: 1, fontSize: getScaleWidth(18), fontWeight: 'bold', color: colors.blue },
  busy: { height: 'auto', marginTop: getScaleWidth(160) },
  fuels: { alignSelf: 'center', marginTop: getScaleWidth(16) },
});
