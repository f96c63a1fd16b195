import { StyleSheet, View } from 'react-native';
import type { AnalysisQuery, EnergyComparisonRow } from '@/api/analysis';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { figureText } from '../report/Figure';
import { ReportCard } from '../report/ReportCard';
import { formerStyle } from '../report/section';
import { useReport, type ReportRequest } from '../report/useReport';

interface AnalysisEnergyProps {
  query: AnalysisQuery;
  request: ReportRequest<EnergyComparisonRow[]>;
}

/** The energy for 100 km, beside what the vehicle has needed in all its time. */
export function AnalysisEnergy({ query, request }: AnalysisEnergyProps) {
  const { data, isUnknown, isFormer } = useReport(request, query);
  return (
    <ReportCard title="能耗分析">
      {['当前行程能耗', '历史平均能耗'].map((label) => {
        const row = data?.find((found) => found.label === label);
        const isHydrogen = !!Number(row?.valueH);
        return (
          <View key={label} style={[styles.line, formerStyle(isFormer)]}>
            <Text style={styles.label}>{label}</Text>
            <Text style={styles.value}>
              {figureText(isHydrogen ? row?.valueH : row?.value, isUnknown)}
              <Text style={styles.unit}> {isHydrogen ? 'kg' : 'kWh'}/100km</Text>
            </Text>
          </View>
        );
      })}
    </ReportCard>
  );
}

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingVertical: getScaleWidth(6),
    paddingHorizontal: getScaleWidth(14),
  },
  label: { fontSize: getScaleWidth(14), color: colors.textMuted },
  value: { fontFamily: 'D-DIN-PRO-Bold', fontSize: getScaleWidth(20), color: colors.text },
  unit: { fontFamily: 'D-DIN-PRO-Medium', fontSize: getScaleWidth(12) },
});
