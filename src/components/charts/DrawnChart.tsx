import { LineChart } from 'echarts/charts';
import { GridComponent, TooltipComponent } from 'echarts/components';
import { init, use as register, type EChartsCoreOption, type EChartsType } from 'echarts/core';
import { useEffect, useRef } from 'react';
import { ChartCanvas, SVGRenderer } from './canvas';

export type ChartOption = EChartsCoreOption;

register([SVGRenderer, LineChart, GridComponent, TooltipComponent]);

export interface ChartProps {
  width: number;
  height: number;
  /** Without one the chart stays empty. */
  option: ChartOption | undefined;
}

export default function DrawnChart({ width, height, option }: ChartProps) {
  const canvas = useRef<any>(null);
  const chart = useRef<EChartsType>(undefined);

  useEffect(() => {
    const created = init(canvas.current, 'light', { renderer: 'svg', width, height });
    chart.current = created;
    return () => created.dispose();
  }, [width, height]);
  useEffect(() => {
    if (option) chart.current?.setOption(option);
  }, [option, width, height]);

  return <ChartCanvas ref={canvas} />;
}
