import { lazy, Suspense } from 'react';
import { View } from 'react-native';
import type { ChartProps } from './DrawnChart';

export type { ChartOption } from './DrawnChart';

// The one way to the chart library: imported by two screens directly, it would be loaded before Home.
const load = () => import('./DrawnChart');
const DrawnChart = lazy(load);

/** Fetches the library while the figures are still on their way. */
export const prepareCharts = () => void load().catch(() => {});

export const Chart = (props: ChartProps) => (
  <View style={{ width: props.width, height: props.height }}>
    <Suspense>
      <DrawnChart {...props} />
    </Suspense>
  </View>
);
