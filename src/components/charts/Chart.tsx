import { lazy, Suspense } from 'react';
import { View } from 'react-native';
import type { ChartProps } from './DrawnChart';

export type { ChartOption } from './DrawnChart';

// The one way to the chart library: imported by two screens directly, it would be loaded before Home.
const DrawnChart = lazy(() => import('./DrawnChart'));

export const Chart = (props: ChartProps) => (
  <View style={{ width: props.width, height: props.height }}>
    <Suspense>
      <DrawnChart {...props} />
    </Suspense>
  </View>
);
