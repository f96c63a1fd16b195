import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { useModel } from '@/store/createModel';
import { vehicleModel } from '@/store/models/vehicleModel';

type Chip = { text: string; colors: [string, string] };

const green: Chip['colors'] = [colors.leaf, '#51CF66'];
const chips: Record<number, Chip> = {
  0: { text: '在线', colors: green },
  1: { text: '行驶', colors: green },
  2: { text: '停车', colors: [colors.orange, '#FCBE5F'] },
};
const offline: Chip = { text: '离线', colors: ['#B5B6B5', '#D1D1D1'] };

interface VehicleStatusProps {
  /** A vehicle's state; without it the chip shows the current vehicle's. */
  status?: number | null;
}

export function VehicleStatus({ status }: VehicleStatusProps) {
  const current = useModel(vehicleModel, ({ mock, mockInformation, currentCar }) =>
    mock ? mockInformation.vehicleStatus : currentCar?.vehicleStatus,
  );
  const { text, colors } = chips[(status === undefined ? current : status) ?? -1] ?? offline;
  return (
    <LinearGradient colors={colors} start={[0, 0]} end={[1, 0]} style={styles.chip}>
      <Text style={styles.text}>{text}</Text>
    </LinearGradient>
  );
}

const styles = StyleSheet.create({
  chip: {
    height: getScaleWidth(20),
    justifyContent: 'center',
    paddingHorizontal: getScaleWidth(7),
    borderRadius: getScaleWidth(4),
  },
  text: { fontSize: getScaleWidth(12), lineHeight: getScaleWidth(16), color: colors.white },
});
