import { StyleSheet, View } from 'react-native';
import { HYDROGEN, reqFleetAnalysisBasic } from '@/api/analysis';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { accepted } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { getLocalTimeString } from '@/core/time';
import { useAnswer } from '@/core/useAnswer';
import { figureText } from './Figure';
import { FigureGrid } from './FigureGrid';

/** The fleet's totals, and those of today. */
export function StatisticPanel() {
  const { data, failed, busy } = useAnswer(
    async () => accepted(await reqFleetAnalysisBasic(), '加载失败'),
    '',
    { atReturn: 'app' },
  );
  const isUnknown = !data && (failed || busy);
  const isHydrogen = data?.type === HYDROGEN;
  const energyUnit = isHydrogen ? 'kg' : 'kWh';
  const energy = isHydrogen ? data.todayTotalEnergyH : data?.todayTotalEnergy;
  const for100Km = isHydrogen ? data.energy100kmH : data?.energy100km;
  const text = (value: string | number | undefined) => figureText(value, isUnknown);
  const kilometres = (value: number | undefined) => text(value?.toFixed(1));
  return (
    <View style={styles.panel}>
      <Text style={styles.total}>
        {kilometres(data?.sumMileage)}
        <Text style={styles.unit}> km</Text>
      </Text>
      <Text style={styles.caption}>累计里程</Text>
      <FigureGrid
        figures={[
          { value: text(data?.vehicleNumber), unit: '台', label: '车辆总数' },
          { value: text(data?.todayRunVehicleNumber), unit: '台', label: '今日出勤' },
          { value: text(data?.fleetDriverNumber), unit: '人', label: '司机总数' },
        ]}
      />
      <FigureGrid
        figures={[
          { value: kilometres(data?.todayTotalMileage), unit: 'km', label: '当日里程数' },
          { value: text(energy), unit: energyUnit, label: '当日总能耗' },
          { value: text(for100Km), unit: energyUnit, label: '百公里能耗' },
        ]}
      />
      <Text style={styles.time}>数据更新时间：{isUnknown ? '--' : data?.time || getLocalTimeString()}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { paddingVertical: getScaleWidth(16), backgroundColor: colors.white },
  total: {
    textAlign: 'center',
    fontFamily: 'D-DIN-PRO-Bold',
    fontSize: getScaleWidth(36),
    color: colors.text,
  },
  unit: { fontFamily: 'D-DIN-PRO-Medium', fontSize: getScaleWidth(14) },
  caption: {
    marginTop: getScaleWidth(2),
    marginBottom: getScaleWidth(8),
    textAlign: 'center',
    fontSize: getScaleWidth(12),
    color: colors.textMuted,
  },
  time: {
    marginTop: getScaleWidth(8),
    textAlign: 'center',
    fontSize: getScaleWidth(11),
    color: colors.textFaint,
  },
});
