import { StyleSheet, View } from 'react-native';
import { HYDROGEN, type AnalysisQuery, type VehicleAnalysisBasic } from '@/api/analysis';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { figureText } from '../report/Figure';
import { FigureGrid } from '../report/FigureGrid';
import { Strip } from '../report/ReportCard';
import { useReport, type ReportRequest } from '../report/useReport';

interface AnalysisPanelProps {
  query: AnalysisQuery;
  request: ReportRequest<VehicleAnalysisBasic | undefined>;
}

/** One vehicle's totals. */
export function AnalysisPanel({ query, request }: AnalysisPanelProps) {
  const { data, isUnknown, isFormer } = useReport(request, query);
  const isHydrogen = data?.type === HYDROGEN;
  const unit = isHydrogen ? 'kg' : 'kWh';
  const text = (value: string | number | undefined) => figureText(value, isUnknown);
  return (
    <>
      <View style={styles.panel}>
        <FigureGrid
          isFormer={isFormer}
          figures={[
            { value: text(data?.mileage), unit: 'km', label: '行驶总里程' },
            { value: text(data?.runTime), unit: 'h', label: '行驶总时长' },
            { value: text(isHydrogen ? data.energyH : data?.energy), unit, label: '总能耗' },
          ]}
        />
        <FigureGrid
          isFormer={isFormer}
          figures={[
            { value: text(data?.avgSpeed), unit: 'km/h', label: '平均车速' },
            { value: text(data?.maxSpeed), unit: 'km/h', label: '最高车速' },
            {
              value: text(isHydrogen ? data.energyOf100kmH : data?.energyOf100km),
              unit,
              label: '百公里能耗',
            },
          ]}
        />
      </View>
      <Strip />
    </>
  );
}

const styles = StyleSheet.create({
  panel: { paddingVertical: getScaleWidth(8), backgroundColor: colors.white },
});
