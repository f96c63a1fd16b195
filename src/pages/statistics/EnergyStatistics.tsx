import { useMemo, useState } from 'react';
import { Dimensions, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getEnergyStatisticsMonth, getEnergyStatisticsYear, type EnergyStatisticsData } from '@/api/energy';
import { ChartArea } from '@/components/charts/ChartArea';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { DayChangeView } from '@/components/pickers/DayChangeView';
import { VehicleTitle } from '@/components/vehicle/VehicleTitle';
import type { ScreenProps } from '@/core/navigation';
import { accepted } from '@/core/reply';
import type { VehicleParams } from '@/core/routeParams';
import { getScaleWidth } from '@/core/scale';
import { useAnswer } from '@/core/useAnswer';
import { useModel } from '@/store/createModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { AirPanel } from './energy/AirPanel';
import { Card } from './energy/Card';
import { DataTable } from './energy/DataTable';
import { energyOption } from './energy/energyOptions';
import {
  CUSTOM,
  DAY,
  hasFigures,
  isHydrogen,
  MONTH,
  oneDecimal,
  periodOf,
  vehicleAtOpening,
  YEAR,
  type EnergyPeriod,
} from './energy/energyRules';
import { DayAreaChangeView } from './periods/DayAreaChangeView';
import { MonthChangeView } from './periods/MonthChangeView';
import { figureText } from './report/Figure';
import { FigureGrid } from './report/FigureGrid';
import { formerStyle } from './report/section';

async function loadFigures(vin: string, { type, startDate, endDate }: EnergyPeriod) {
  if (!hasFigures(vin)) return undefined;
  const reply = await (type === YEAR
    ? getEnergyStatisticsYear({ vin })
    : getEnergyStatisticsMonth({ vin, startDate, endDate }));
  return { vin, type, figures: accepted(reply, '加载失败') ?? noFigures };
}

const noFigures: EnergyStatisticsData = { charts: [], ls: [] };

/** What one truck has used in a day, a month, a year or a span of the user's own. */
export default function EnergyStatistics({ navigation, route }: ScreenProps<'EnergyStatistics'>) {
  const { bottom } = useSafeAreaInsets();
  // Opened before the current vehicle is known, the screen takes it as soon as it is.
  useModel(vehicleModel, ({ mock, currentCar }) => `${mock} ${currentCar?.vin}`);
  const [chosen, setChosen] = useState<VehicleParams>();
  const vehicle = chosen ?? vehicleAtOpening(route.params);
  /** The vehicle on view, chosen again, loads again. */
  const [choices, setChoices] = useState(0);
  const [period, setPeriod] = useState(() => periodOf(DAY));
  const { vin } = vehicle;
  const { data, failed, busy } = useAnswer(
    () => loadFigures(vin, period),
    [vin, choices, ...Object.values(period)].join(' '),
    { atReturn: 'app' },
  );
  // Another vehicle's figures go at once, another period's when the new ones are there.
  const shown = data?.vin === vin && !failed ? data : undefined;
  const isFormer = busy && !!shown;
  const chartWidth = Dimensions.get('window').width - getScaleWidth(56);

  return (
    <Page>
      <TopBar navigation={navigation} text="能耗统计" />
      <ScrollView contentContainerStyle={{ paddingBottom: bottom + getScaleWidth(16) }}>
        <VehicleTitle
          {...vehicle}
          showType
          onChangeType={(type) => setPeriod(periodOf(type, period.presses + 1))}
          onChangeVehicle={(chosenVin, plateNumber, customNumbering) => {
            setChosen({ vin: chosenVin, plateNumber, customNumbering });
            setChoices(choices + 1);
          }}
        />
        <PeriodSwitcher period={period} onChange={setPeriod} />
        <Totals figures={shown?.figures} failed={failed} isFormer={isFormer} />
        <Card title="车辆能耗">
          {hasFigures(vin) && <EnergyChart shown={shown} busy={busy} width={chartWidth} />}
        </Card>
        <AirPanel vin={vin} choices={choices} width={chartWidth} />
        <Card title="能耗统计明细">
          <View style={formerStyle(isFormer)}>
            <DataTable rows={shown?.figures.ls ?? []} isHydrogen={isHydrogen(shown?.figures)} />
          </View>
        </Card>
      </ScrollView>
    </Page>
  );
}

interface PeriodSwitcherProps {
  period: EnergyPeriod;
  onChange: (period: EnergyPeriod) => void;
}

function PeriodSwitcher({ period, onChange }: PeriodSwitcherProps) {
  const { type, startDate, endDate, presses, confirms } = period;
  const change = (first: string, last: string) =>
    onChange({ ...period, startDate: first, endDate: last, confirms: confirms + 1 });
  if (type === DAY) return <DayChangeView key={presses} onDateChanged={(day) => change(day, day)} />;
  if (type === YEAR) return null;
  return (
    <View style={styles.switcher}>
      {type === MONTH && <MonthChangeView month={startDate.slice(0, 7)} onDateChanged={change} />}
      {type === CUSTOM && <DayAreaChangeView range={[startDate, endDate]} onDateChange={change} />}
    </View>
  );
}

interface TotalsProps {
  figures?: EnergyStatisticsData;
  failed: boolean;
  /** They belong to the period before. */
  isFormer: boolean;
}

function Totals({ figures, failed, isFormer }: TotalsProps) {
  const text = (value?: number) => (figures ? oneDecimal(value) : '--');
  const isElectric = (figures || failed) && !isHydrogen(figures);
  return (
    <Card>
      <FigureGrid
        isFormer={isFormer}
        figures={[
          { value: figureText(figures?.mileage, !figures), unit: 'km', label: '总里程' },
          {
            value: text(figures?.avgEnergy),
            unit: isHydrogen(figures) ? 'kg' : 'kWh',
            label: '百公里能耗',
          },
          { value: text(figures?.online), unit: 'h', label: '运营时长' },
        ]}
      />
      {isElectric && (
        <FigureGrid
          isFormer={isFormer}
          figures={[{ value: text(figures?.recoverEnergy), unit: 'kWh', label: '总回收电量' }]}
        />
      )}
    </Card>
  );
}

interface EnergyChartProps {
  shown?: { type: number; figures: EnergyStatisticsData };
  busy: boolean;
  width: number;
}

function EnergyChart({ shown, busy, width }: EnergyChartProps) {
  const option = useMemo(
    () => shown && energyOption(shown.figures.charts, shown.type, isHydrogen(shown.figures)),
    [shown],
  );
  return (
    <ChartArea
      width={width}
      height={getScaleWidth(280)}
      load={busy ? undefined : shown}
      option={option}
      isEmpty={!busy && !shown?.figures.charts.length}
      isUngated
    />
  );
}

const styles = StyleSheet.create({ switcher: { marginTop: getScaleWidth(16) } });
