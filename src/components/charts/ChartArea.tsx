import { useEffect, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { Chart, prepareCharts, type ChartOption } from './Chart';
import { useScrollGate } from './useScrollGate';

interface ChartAreaProps {
  width?: number;
  height: number;
  /** What the chart shows, the same object until the next load; missing while one runs. */
  load: unknown;
  option: ChartOption | undefined;
  isEmpty: boolean;
  /** Draws also while its page moves or when it lies out of view. */
  isUngated?: boolean;
  /** Stays blank where others say that they load or are empty. */
  isSilent?: boolean;
  onDrawn?: () => void;
}

/** A chart that says why it shows nothing: "加载中" lasts until it is drawn. */
export function ChartArea({
  width = getScaleWidth(347),
  height,
  load,
  option,
  isEmpty,
  isUngated = false,
  isSilent = false,
  onDrawn,
}: ChartAreaProps) {
  const area = useRef<View>(null);
  const [drawn, setDrawn] = useState<unknown>();
  const [hasDrawn, setHasDrawn] = useState(false);
  const hasPassed = useScrollGate(area, isUngated || isEmpty ? undefined : load);
  const mayDraw = !isEmpty && load !== undefined && (isUngated || hasPassed);
  const isShown = mayDraw && drawn === load;
  if (mayDraw && !hasDrawn) setHasDrawn(true);
  useEffect(prepareCharts, []);

  return (
    <View ref={area} style={[styles.area, { height }]}>
      {hasDrawn && (
        <View style={!isShown && styles.invisible} aria-hidden={!isShown}>
          <Chart
            width={width}
            height={height}
            option={mayDraw ? option : undefined}
            onDrawn={() => {
              if (drawn === load) return;
              setDrawn(() => load);
              onDrawn?.();
            }}
          />
        </View>
      )}
      {!isShown && !isSilent && (
        <View style={styles.notice} accessibilityLiveRegion="polite">
          {/* One that waits to be scrolled to would have the phone draw all the time. */}
          {!isEmpty && (
            <ActivityIndicator size={20} color={colors.text} animating={load === undefined || mayDraw} />
          )}
          <Text style={styles.text}>{isEmpty ? '暂无数据' : '加载中'}</Text>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  area: { alignItems: 'center' },
  invisible: { opacity: 0, pointerEvents: 'none' },
  notice: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: getScaleWidth(8),
  },
  text: { fontSize: getScaleWidth(13), color: colors.textMuted },
});
