/*
 * Turns energy rows into option objects for the line charts: one line for the energy per 100 km,
 * two for driving with and without regard to the air conditioner. Both functions build a new
 * object from their arguments and keep nothing between calls. They share the label style, the
 * tooltip's place and the whole-number axis, so a change to those shared constants shows in both
 * charts.
 */
import type { AirUsageRow, EnergyStatisticsData } from '@/api/energy';
import { axisOf } from '@/components/charts/axisOf';
import type { ChartOption } from '@/components/charts/Chart';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { axisTooltip, shaded, smallLabel } from '../report/chartOptions';
import { YEAR } from './energyRules';

/** The lines of an axis stand at whole numbers, as their labels say. */
const wholeNumbers = {
  minInterval: 1,
  axisLabel: { ...smallLabel, formatter: (value: number) => String(Math.round(value)) },
};
/**
 * Spread first, so that this fixed position wins over one in axisTooltip: the box stays at a tenth
 * of the width and three tenths of the height instead of following the finger.
 */
const tooltip = { ...axisTooltip, position: ['10%', '30%'] };

/** The energy for 100 km, by day or by month. */
export function energyOption(
  points: EnergyStatisticsData['charts'],
  period: number,
  isHydrogen: boolean,
): ChartOption {
  // By year the labels are months and only the part after the first dash is shown, as a number:
  // '2024-03' becomes 3. Labels of other periods pass unchanged.
  const isYear = period === YEAR;
  const name = `百公里能耗/${isHydrogen ? 'kg' : 'kWh'}`;
  return {
    animation: false,
    tooltip,
    grid: {
      left: getScaleWidth(8),
      right: getScaleWidth(30),
      top: getScaleWidth(36),
      bottom: getScaleWidth(8),
      containLabel: true,
    },
    xAxis: {
      type: 'category',
      name: isYear ? '(月)' : '(日)',
      nameGap: getScaleWidth(6),
      nameTextStyle: smallLabel,
      data: points.map(({ label }) => (isYear ? Number(label.split('-')[1]) : label)),
      boundaryGap: false,
      axisTick: { alignWithLabel: true },
      axisLabel: { ...smallLabel, hideOverlap: true },
    },
    yAxis: {
      type: 'value',
      name,
      nameTextStyle: { ...smallLabel, align: 'left' },
      ...wholeNumbers,
    },
    series: [
      {
        type: 'line',
        name,
        data: points.map(({ value }) => value),
        symbolSize: getScaleWidth(4),
        itemStyle: { color: colors.blue },
        lineStyle: { width: getScaleWidth(1), color: colors.blue },
        areaStyle: { color: shaded(['#2468F240', '#2468F205']) },
      },
    ],
  };
}

interface TooltipRow {
  name: string;
  marker: string;
  seriesName: string;
  value?: number;
}

/** The whole driving of each day, and the part of it with the air conditioner on. */
export function airOption(rows: AirUsageRow[], metric: number): ChartOption {
  // Metric 0 means hours; any other number means kilometres.
  const [unit, name] = metric ? ['km', '全部里程'] : ['h', '全部时长'];
  const series = [
    { name, color: colors.blue, values: rows.map(({ val = 0 }) => val) },
    { name: '空调开启', color: '#FFA660', values: rows.map(({ air = 0 }) => air) },
  ];
  // Each line gets its own range first, then the axis takes the lower min and the higher max, so
  // that both lines fit on one scale.
  const [all, cooled] = series.map(({ values }) => axisOf(values));
  const min = Math.min(all.min, cooled.min);
  const max = Math.max(all.max, cooled.max);
  // The range is cut into six equal steps: 0 to 120 gives a line every 20. When max isn't above
  // min the step would be 0 or less, so the range is left out and the chart picks its own.
  return {
    animation: false,
    tooltip: {
      ...tooltip,
      // Gives the day and then one line per series, such as '全部里程 120 km'; a missing value reads
      // 0. No point, or one without a name, gives an empty text.
      formatter: (found: TooltipRow[]) =>
        found[0]?.name
          ? [
              found[0].name,
              ...found.map(
                ({ marker, seriesName, value }) => ` ${marker}${seriesName} ${value || 0} ${unit}`,
              ),
            ].join('\n')
          : '',
    },
    legend: { bottom: 0, textStyle: smallLabel, itemHeight: getScaleWidth(8) },
    grid: {
      left: getScaleWidth(8),
      right: getScaleWidth(20),
      top: getScaleWidth(12),
      bottom: getScaleWidth(30),
      containLabel: true,
    },
    xAxis: {
      type: 'category',
      data: rows.map(({ date }) => date),
      boundaryGap: false,
      axisTick: { alignWithLabel: true },
      axisLabel: { ...smallLabel, hideOverlap: true },
    },
    yAxis: {
      type: 'value',
      ...(max > min && { min, max, interval: (max - min) / 6 }),
      ...wholeNumbers,
    },
    series: series.map(({ name: seriesName, color, values }) => ({
      type: 'line',
      name: seriesName,
      data: values,
      smooth: true,
      symbolSize: getScaleWidth(1),
      itemStyle: { color },
      lineStyle: { width: getScaleWidth(1), color },
      emphasis: { focus: 'series' },
    })),
  };
}
