import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

const green = [colors.leaf, '#51CF66'] as const;
const known = [
  { text: '在线', shades: green },
  { text: '行驶', shades: green },
  { text: '停车', shades: ['#FFBE5E', colors.orange] as const },
];
const offline = { text: '离线', shades: ['#C2C4C7B2', '#C2C4C7'] as const };

const lookOf = (state: number | undefined) => known[state ?? -1] ?? offline;
export const getVehicleStatusText = (state: number | undefined) => lookOf(state).text;

/** A vehicle's state in the colours of the fleet's map. */
export function FleetStateTag({ state }: { state: number | undefined }) {
  const { text, shades } = lookOf(state);
  return (
    <LinearGradient colors={shades} start={[0, 0]} end={[1, 0]} style={styles.tag}>
      <Text style={styles.text}>{text}</Text>
    </LinearGradient>
  );
}

const styles = StyleSheet.create({
  tag: { paddingHorizontal: getScaleWidth(6), borderRadius: getScaleWidth(3) },
  text: { fontSize: getScaleWidth(11), lineHeight: getScaleWidth(17), color: colors.white },
});
