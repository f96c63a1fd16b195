import { useMemo, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { AnalysisQuery, AnalysisSeriesRow } from '@/api/analysis';
import { ChartArea } from '@/components/charts/ChartArea';
import { SegmentTabs } from '@/components/tabs/SegmentTabs';
import { getScaleWidth } from '@/core/scale';
import { seriesOption, type Shades } from './chartOptions';
import { Figure } from './Figure';
import { energyUnit, fuelList, fuelNames, fuelsAfter, sumOf, valueOf, type Fuel, type Fuels } from './fuels';
import { ReportCard } from './ReportCard';
import { useReport, type ReportRequest } from './useReport';

interface TrendCardProps {
  title: string;
  query: AnalysisQuery;
  request: ReportRequest<AnalysisSeriesRow[]>;
  shades: Shades;
  kind?: 'line' | 'bar';
  /** Of the value axis. */
  unit?: 'km' | 'h';
  /** The rows are energy: kWh of electric trucks, kg of those that run on hydrogen. */
  isEnergy?: boolean;
  /** What the header says of the whole period. */
  figure?: { label: string; ownLineLabel?: string; isMean?: boolean };
  height?: number;
  isRoomy?: boolean;
  /** The card's name in the debug log. */
  log?: string;
}

const NO_ROWS: AnalysisSeriesRow[] = [];

/** One figure for each day of the period. */
export function TrendCard({
  title,
  query,
  request,
  shades,
  kind = 'bar',
  unit,
  isEnergy = false,
  figure,
  height = getScaleWidth(250),
  isRoomy,
  log,
}: TrendCardProps) {
  const { data, to, isUnknown, isFormer, busy, logDrawn } = useReport(request, query, log);
  const [fuels, choose] = useFuels(isEnergy ? data : undefined, to);
  // One truck runs on one fuel.
  const fuel = fuels.has === 'both' && !figure ? 'hydrogen' : fuels.shown;
  const option = useMemo(
    () =>
      data &&
      seriesOption(
        data.map(({ label }) => label),
        data.map((row) => valueOf(row, fuel)),
        { kind, shades, unit, isRoomy },
      ),
    [data, fuel, kind, shades, unit, isRoomy],
  );

  const rows = data ?? NO_ROWS;
  const isSplit = fuels.has === 'both' && !!figure;
  let total: ReactNode;
  if (figure) {
    const sum = sumOf(rows, fuel);
    const value = figure.isMean ? sum / (rows.length || 1) : sum;
    total = (
      <Figure
        isFormer={isFormer}
        label={(isSplit && figure.ownLineLabel) || figure.label}
        value={isUnknown ? '--' : value.toFixed(1)}
        unit={isEnergy ? energyUnit(fuel) : (unit ?? '')}
      />
    );
  }
  const fuelSwitch = isSplit && (
    <SegmentTabs
      small
      titles={fuelNames}
      selected={fuelList.indexOf(fuel)}
      onSelect={(index) => choose(fuelList[index])}
    />
  );

  return (
    <ReportCard title={title} right={fuelSwitch || total}>
      {isSplit && <View style={styles.total}>{total}</View>}
      <ChartArea
        height={height}
        load={busy ? undefined : data}
        option={option}
        isEmpty={!busy && !rows.length}
        onDrawn={logDrawn}
      />
    </ReportCard>
  );
}

/** The fuels that the figures hold; those of another period choose anew which one is on view. */
function useFuels(rows: AnalysisSeriesRow[] | undefined, period: string | undefined) {
  const [state, setState] = useState<Fuels & { of?: AnalysisSeriesRow[]; period?: string }>({
    has: 'electric',
    shown: 'electric',
  });
  if (rows && state.of !== rows) {
    const found = fuelsAfter(state, rows);
    const isKept = period === state.period && found.has === state.has;
    setState({ ...(isKept ? state : found), of: rows, period });
  }
  return [state, (shown: Fuel) => setState({ ...state, shown })] as const;
}

const styles = StyleSheet.create({
  total: { flexDirection: 'row', paddingHorizontal: getScaleWidth(14), paddingBottom: getScaleWidth(6) },
});
