import { useEffect, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { reqFleetAnalysisMileage } from '@/api/analysis';
import { Chart, type ChartOption } from '@/components/charts/Chart';
import { useScrollGate } from '@/components/charts/useScrollGate';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { logError } from '@/core/log';
import { getScaleWidth } from '@/core/scale';
import { vehicleModel } from '@/store/models/vehicleModel';
import { runningOption, samplePoints, type RunningPoint } from './runningOption';

/** The page slides in first. */
const LOAD_AFTER_MS = 300;

async function loadPoints(startDate?: string): Promise<RunningPoint[]> {
  const { data } = await reqFleetAnalysisMileage({ type: 2, ...(startDate ? { startDate } : {}) });
  if (!vehicleModel.getState().mock) return samplePoints(startDate);
  return data.map(({ label, value }) => ({ label, value: value?.toFixed() }));
}

/** Mileage and charge of six days. */
export function RunningChart({ startDate }: { startDate?: string }) {
  const area = useRef<View>(null);
  const [isEmpty, setIsEmpty] = useState(false);
  const [option, offer] = useScrollGate<ChartOption>(area);

  useEffect(() => {
    let isGone = false;
    const timer = setTimeout(() => {
      loadPoints(startDate).then(
        (points) => {
          if (isGone) return;
          setIsEmpty(!points.length);
          offer(runningOption(points));
        },
        (error) => {
          logError('[RunningChart]', error);
          if (!isGone) setIsEmpty(true);
        },
      );
    }, LOAD_AFTER_MS);
    return () => {
      isGone = true;
      clearTimeout(timer);
    };
  }, [startDate, offer]);

  const isShown = !!option && !isEmpty;
  return (
    <View ref={area} style={styles.area}>
      <View style={!isShown && styles.invisible}>
        <Chart width={getScaleWidth(347)} height={HEIGHT} option={option} />
      </View>
      {!isShown && (
        <View style={styles.notice}>
          {!isEmpty && <ActivityIndicator size={20} color={colors.text} />}
          <Text style={styles.text}>{isEmpty ? '暂无数据' : '加载中'}</Text>
        </View>
      )}
    </View>
  );
}

const HEIGHT = getScaleWidth(250);

const styles = StyleSheet.create({
  area: { height: HEIGHT, alignItems: 'center' },
  invisible: { opacity: 0 },
  notice: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: getScaleWidth(8),
  },
  text: { fontSize: getScaleWidth(13), color: colors.textSoft },
});
