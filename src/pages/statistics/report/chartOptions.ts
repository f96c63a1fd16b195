import type { RankingRow, SpeedDistribution } from '@/api/analysis';
import type { ChartOption } from '@/components/charts/Chart';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

/** From top to bottom of a bar, or of the area under a line. */
export type Shades = readonly [string, string];

export const shades = {
  blue: ['#2F70F3', '#D6E4FF'],
  violet: ['#7666FA', '#C9C2FF'],
  teal: ['#14B8A6', '#A7EBE1'],
  orange: ['#FF9D4E', '#FFD9B8'],
} satisfies Record<string, Shades>;

const BAR_WIDTH = { barWidth: '60%', barMaxWidth: getScaleWidth(25) };
export const smallLabel = { fontSize: getScaleWidth(10), color: colors.textMuted };

export const shaded = ([top, bottom]: Shades, isFlat = false) => ({
  type: 'linear',
  x: 0,
  y: 0,
  x2: isFlat ? 1 : 0,
  y2: isFlat ? 0 : 1,
  colorStops: [
    { offset: 0, color: top },
    { offset: 1, color: bottom },
  ],
});

/** Drawn as text: a name from outside must never run as a page's code. */
export const axisTooltip = {
  trigger: 'axis',
  renderMode: 'richText',
  confine: true,
  axisPointer: { type: 'shadow' },
  padding: getScaleWidth(8),
  textStyle: { fontSize: getScaleWidth(12), color: colors.text },
};

interface SeriesLook {
  kind: 'line' | 'bar';
  shades: Shades;
  /** Follows the numbers of the value axis. */
  unit?: string;
  /** Leaves room above the plot. */
  isRoomy?: boolean;
}

/** One value for each day. */
export function seriesOption(
  labels: string[],
  values: number[],
  { kind, shades, unit = '', isRoomy = false }: SeriesLook,
): ChartOption {
  const isLine = kind === 'line';
  return {
    animation: false,
    tooltip: axisTooltip,
    grid: {
      left: getScaleWidth(14),
      right: isRoomy ? '8%' : '5%',
      bottom: '5%',
      top: isRoomy ? getScaleWidth(30) : '8%',
      containLabel: true,
    },
    xAxis: {
      type: 'category',
      data: labels,
      boundaryGap: !isLine,
      axisTick: { alignWithLabel: true },
      axisLabel: { ...smallLabel, hideOverlap: true },
    },
    yAxis: { type: 'value', axisLabel: { ...smallLabel, formatter: `{value}${unit}` } },
    series: [
      {
        type: kind,
        data: values,
        ...(isLine
          ? {
              symbolSize: getScaleWidth(5),
              itemStyle: { color: shades[0] },
              lineStyle: { color: shades[0], width: getScaleWidth(2) },
              areaStyle: { color: shaded(shades), opacity: 0.6 },
            }
          : { ...BAR_WIDTH, itemStyle: { color: shaded(shades) } }),
      },
    ],
  };
}

/** About as wide as the figures of a small label are drawn. */
const widthOf = (text: string) => text.length * getScaleWidth(5.8);
const LONGEST_NAME = getScaleWidth(118);

/** The last row stands on top. */
export function rankingOption(rows: RankingRow[], unit: string, [dark, light]: Shades): ChartOption {
  const longest = Math.max(0, ...rows.map(({ value = '' }) => widthOf(`${value}${unit}`)));
  return {
    animation: false,
    tooltip: axisTooltip,
    grid: {
      left: getScaleWidth(14),
      right: Math.max(getScaleWidth(42), longest + getScaleWidth(10)),
      bottom: '5%',
      top: '5%',
      containLabel: true,
    },
    xAxis: { type: 'value', splitNumber: 3, axisLabel: { ...smallLabel, hideOverlap: true } },
    yAxis: {
      type: 'category',
      data: rows.map(({ label }) => label),
      axisLabel: { ...smallLabel, width: LONGEST_NAME, overflow: 'truncate' },
    },
    series: [
      {
        type: 'bar',
        ...BAR_WIDTH,
        data: rows.map(({ value }) => value),
        itemStyle: { color: shaded([light, dark], true) },
        label: { ...smallLabel, show: true, position: 'right', formatter: `{c}${unit}` },
      },
    ],
  };
}

const bandColors = [
  '#7666FA',
  '#2F70F3',
  '#FF9D4E',
  '#F56E53',
  '#7600FA',
  '#0070F3',
  '#009D4E',
  '#006E53',
  '#760000',
  '#007000',
  '#00900E',
  '#006003',
];
export const bandColor = (band: number) => bandColors[band % bandColors.length];

type Bands = SpeedDistribution['speeds'];
const totalOf = (bands: Bands) => bands.reduce((sum, { value }) => sum + value, 0);

/** Each band's share in whole percents. */
export function sharesOf(bands: Bands) {
  const total = totalOf(bands) || 1;
  return bands.map(({ value }) => Math.round((value * 100) / total));
}

export function ringOption(bands: Bands): ChartOption {
  return {
    animation: false,
    series: [
      {
        type: 'pie',
        radius: ['60%', '90%'],
        // The library would draw bands without any driving as equal parts.
        data: totalOf(bands)
          ? bands.map(({ label, value }, band) => ({
              name: label,
              value,
              itemStyle: { color: bandColor(band) },
              ...(!value && { label: { show: false }, labelLine: { show: false } }),
            }))
          : [],
        label: {
          ...smallLabel,
          formatter: '{d}%',
          alignTo: 'edge',
          edgeDistance: getScaleWidth(20),
          minMargin: getScaleWidth(5),
        },
        // A longer one would lead the label above or below the ring over the chart's edge.
        labelLine: { length: getScaleWidth(2), length2: 0 },
        emptyCircleStyle: { color: colors.stripe },
      },
    ],
  };
}
