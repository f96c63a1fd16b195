import IconBrandSpeedtest from '@tabler/icons-react-native/IconBrandSpeedtest';
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { AnalysisQuery, SpeedDistribution } from '@/api/analysis';
import { ChartArea } from '@/components/charts/ChartArea';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { bandColor, ringOption, sharesOf } from './chartOptions';
import { Figure, figureText } from './Figure';
import { ReportCard } from './ReportCard';
import { useReport, type ReportRequest } from './useReport';

interface SpeedCardProps {
  query: AnalysisQuery;
  request: ReportRequest<SpeedDistribution | undefined>;
  /** An answer without bands counts as empty. */
  needsBands?: boolean;
  log?: string;
}

/** How the driving divides into bands of speed. */
export function SpeedCard({ query, request, needsBands = false, log }: SpeedCardProps) {
  const { data, busy, logDrawn } = useReport(request, query, log);
  const option = useMemo(() => data && ringOption(data.speeds), [data]);
  const isEmpty = !busy && (!data || (needsBands && !data.speeds.length));
  const bands = data?.speeds ?? [];
  const shares = sharesOf(bands);
  return (
    <ReportCard title="车速分析">
      <ChartArea
        height={getScaleWidth(191.35)}
        load={busy ? undefined : data}
        option={option}
        isEmpty={isEmpty}
        onDrawn={logDrawn}
      />
      {!busy && !isEmpty && (
        <>
          <View style={styles.legend}>
            {bands.map(({ label }, band) => (
              <View key={band} style={styles.band}>
                <View style={[styles.square, { backgroundColor: bandColor(band) }]} />
                <Text style={styles.label}>{label}km/h</Text>
                <Text style={styles.share}>{shares[band]}%</Text>
              </View>
            ))}
          </View>
          <View style={styles.speeds}>
            <Figure label="平均车速 " value={figureText(data?.avgSpeed)} unit="km/h" />
            <Figure
              label="最高车速 "
              value={figureText(data?.maxSpeed)}
              unit="km/h"
              Icon={IconBrandSpeedtest}
            />
          </View>
        </>
      )}
    </ReportCard>
  );
}

const styles = StyleSheet.create({
  legend: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    marginTop: getScaleWidth(8),
    paddingHorizontal: getScaleWidth(14),
  },
  band: {
    width: '50%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(6),
    paddingVertical: getScaleWidth(6),
    paddingRight: getScaleWidth(20),
  },
  square: { width: getScaleWidth(14), height: getScaleWidth(14), borderRadius: getScaleWidth(3) },
  label: { flex: 1, fontSize: getScaleWidth(12), color: colors.textFaint },
  share: { fontFamily: 'D-DIN-PRO-Medium', fontSize: getScaleWidth(13), color: colors.text },
  speeds: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    marginTop: getScaleWidth(10),
    paddingHorizontal: getScaleWidth(14),
  },
});
