/*
 * Shows the fleet's energy line in a titled card, with a chosen vehicle's line beside it. A
 * missing chart gives a blank card of the same height, whereas a chart without points still goes
 * to ChartArea, marked as empty.
 */
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { FleetEnergyLine, FleetEnergyVehicle } from '@/api/energy';
import { ChartArea } from '@/components/charts/ChartArea';
import { getScaleWidth } from '@/core/scale';
import { Card } from '../energy/Card';
import type { Fuel } from '../report/fuels';
import { fleetOption } from './fleetOption';
import { chartTitle, type PeriodType } from './figures';

interface EnergyChartProps {
  /** Missing after a failed load. */
  chart?: { line?: FleetEnergyLine; fuel: Fuel; period: PeriodType };
  /** Drawn beside the fleet. */
  vehicle?: FleetEnergyVehicle;
}

/** The fleet's energy for 100 km, step by step, and one vehicle's. */
export function EnergyChart({ chart, vehicle }: EnergyChartProps) {
  // Stands before the early return because hooks must run on every render. It compares by
  // identity, so a parent that builds a new chart object each time makes the option anew each
  // time.
  const option = useMemo(
    () => chart && fleetOption(chart.line?.lines ?? [], chart.fuel, vehicle),
    [chart, vehicle],
  );
  if (!chart) {
    return (
      <Card title="能耗总量">
        <View style={styles.blank} />
      </Card>
    );
  }
  return (
    <Card title={chartTitle(chart.line, chart.fuel, chart.period)}>
      <ChartArea
        width={getScaleWidth(328)}
        height={HEIGHT}
        load={chart}
        option={option}
        isEmpty={!chart.line?.lines.length}
        isUngated
      />
    </Card>
  );
}

/**
 * Must stay above styles, which reads it as the module loads.
 */
const HEIGHT = getScaleWidth(250);

const styles = StyleSheet.create({ blank: { height: HEIGHT } });
