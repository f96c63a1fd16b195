import { BarChart, LineChart, PieChart } from 'echarts/charts';
import { GridComponent, LegendComponent, TooltipComponent } from 'echarts/components';
import { init, use as register, type EChartsCoreOption, type EChartsType } from 'echarts/core';
import { useEffect, useEffectEvent, useRef } from 'react';
import { ChartCanvas, SVGRenderer } from './canvas';

export type ChartOption = EChartsCoreOption;

register([SVGRenderer, LineChart, BarChart, PieChart, GridComponent, TooltipComponent, LegendComponent]);

export interface ChartProps {
  width: number;
  height: number;
  /** Takes the place of all that was drawn; without one that stays. */
  option: ChartOption | undefined;
  onDrawn?: () => void;
}

export default function DrawnChart({ width, height, option, onDrawn }: ChartProps) {
  const canvas = useRef<any>(null);
  const chart = useRef<EChartsType>(undefined);
  const drawn = useEffectEvent(() => onDrawn?.());

  useEffect(() => {
    const created = init(canvas.current, 'light', { renderer: 'svg', width, height });
    chart.current = created;
    return () => created.dispose();
  }, [width, height]);
  useEffect(() => {
    if (!option) return;
    chart.current?.setOption(option, { notMerge: true });
    drawn();
  }, [option, width, height]);

  return <ChartCanvas ref={canvas} />;
}
