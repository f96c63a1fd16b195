/*
 * Builds the options of a line chart that sets a fleet's energy use per 100 km beside one
 * vehicle's. The fleet's points give the x axis its labels and the first line its values; the
 * vehicle's values, where there are some, become a second line that meets those labels by index
 * alone. One helper makes both lines, and a tooltip for the whole axis lists them as text.
 */
import type { EnergyLinePoint, FleetEnergyVehicle } from '@/api/energy';
import type { ChartOption } from '@/components/charts/Chart';
import { getScaleWidth } from '@/core/scale';
import { axisTooltip, shaded, smallLabel } from '../report/chartOptions';
import { energyUnit, type Fuel } from '../report/fuels';
import { padded, valuesOf } from './figures';

const line = (name: string, values: number[], color: string, shades: readonly [string, string]) => ({
  type: 'line',
  name,
  data: values,
  smooth: true,
  showSymbol: false,
  itemStyle: { color },
  lineStyle: { width: getScaleWidth(2), color },
  areaStyle: { color: shaded(shades) },
});

interface TooltipRow {
  name: string;
  marker: string;
  seriesName: string;
  value: number;
}

/**
 * The label is the same in the rows of one tooltip, so it is read from the first and left out when
 * empty. No rows give an empty text.
 */
const tooltipText = (found: TooltipRow[]) =>
  [
    ...(found[0]?.name ? [found[0].name] : []),
    ...found.map(({ marker, seriesName, value }) => `${marker}${padded(seriesName)}${value}`),
  ].join('\n');

/** The vehicle's values stand under the fleet's labels, one by one. */
export function fleetOption(
  points: EnergyLinePoint[],
  fuel: Fuel,
  vehicle?: FleetEnergyVehicle,
): ChartOption {
  // The second line needs both a vehicle and at least one value, so a chosen vehicle without
  // figures adds neither a line nor a legend entry.
  const own = valuesOf(vehicle?.lines);
  return {
    animation: false,
    tooltip: { ...axisTooltip, axisPointer: { type: 'line' }, formatter: tooltipText },
    legend: { bottom: 0, left: 'center', textStyle: smallLabel, itemHeight: getScaleWidth(8) },
    grid: {
      left: getScaleWidth(8),
      right: getScaleWidth(16),
      top: getScaleWidth(30),
      bottom: getScaleWidth(30),
      containLabel: true,
    },
    xAxis: {
      type: 'category',
      data: points.map(({ label }) => label),
      axisTick: { alignWithLabel: true },
      axisLabel: { ...smallLabel, hideOverlap: true },
    },
    yAxis: {
      type: 'value',
      name: `${energyUnit(fuel)}/100km`,
      nameTextStyle: smallLabel,
      axisLabel: { ...smallLabel, formatter: '{value}' },
      axisLine: { show: false },
      axisTick: { show: false },
      splitLine: { lineStyle: { type: 'dotted' } },
    },
    series: [
      ...(points.length
        ? [
            line('车队平均能耗', valuesOf(points), '#236aec', [
              'rgba(35, 106, 236, 0.3)',
              'rgba(35, 106, 236, 0)',
            ]),
          ]
        : []),
      ...(vehicle && own.length
        ? [
            line(vehicle.plateNumber || '-', own, '#7ED321', [
              'rgba(126, 211, 33, 0.3)',
              'rgba(126, 211, 33, 0)',
            ]),
          ]
        : []),
    ],
  };
}
