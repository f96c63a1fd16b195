import SvgChart, { SVGRenderer } from '@wuba/react-native-echarts/svgChart';

export { SVGRenderer };

/** What a chart is drawn on. */
export const ChartCanvas = SvgChart;
