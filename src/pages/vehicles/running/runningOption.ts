import dayjs from 'dayjs';
import { axisOf } from '@/components/charts/axisOf';
import type { ChartOption } from '@/components/charts/Chart';
import { getScaleWidth } from '@/core/scale';

export interface RunningPoint {
  /** The day as "MM-DD". */
  label: string;
  /** km */
  value?: string;
  /** % */
  value2?: string;
}

const DAYS = 6;
const STEPS = 6;

/** The page shows how the chart will look: no vehicle sends these figures yet. */
export const samplePoints = (startDate?: string): RunningPoint[] =>
  Array.from({ length: DAYS }, (_, index) => ({
    label: dayjs(startDate).add(index, 'day').format('MM-DD'),
    value: (300 - Math.random() * 250).toFixed(),
    value2: (100 - Math.random() * 100).toFixed(),
  }));

/** Even steps around all values, with some air above and below. */
function stepsAround(values: (string | undefined)[]) {
  const numbers = values.filter((value) => value !== undefined).map(Number);
  if (!numbers.length) return {};
  const { min, max } = axisOf(numbers);
  return { min, max, interval: (max - min) / STEPS };
}

export function runningOption(points: RunningPoint[]): ChartOption {
  const distances = points.map(({ value }) => value);
  const charges = points.map(({ value2 }) => value2);
  const axisLabel = { formatter: (value: number) => value.toFixed() };
  const line = {
    type: 'line',
    smooth: true,
    symbolSize: 1,
    lineStyle: { width: 1 },
    emphasis: { focus: 'series' },
  };
  return {
    animation: false,
    tooltip: { trigger: 'axis', axisPointer: { type: 'shadow' } },
    grid: {
      left: getScaleWidth(18),
      right: getScaleWidth(18),
      bottom: '5%',
      top: getScaleWidth(50),
      containLabel: true,
    },
    xAxis: { type: 'category', data: points.map(({ label }) => label), axisTick: { alignWithLabel: true } },
    yAxis: [
      {
        type: 'value',
        name: '里程(km)',
        nameTextStyle: { padding: [0, 10, 0, 0] },
        axisLabel,
        ...stepsAround(distances),
      },
      {
        type: 'value',
        name: '电量(%)',
        nameTextStyle: { padding: [0, -10, 0, 0] },
        axisLabel,
        ...stepsAround(charges),
      },
    ],
    series: [
      { ...line, name: '里程(km)', data: distances },
      { ...line, name: '电量(%)', yAxisIndex: 1, data: charges },
    ],
  };
}
