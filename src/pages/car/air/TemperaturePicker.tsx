import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useTurning } from '@/components/pickers/useTurning';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { DEFAULT_TEMP_MAX, DEFAULT_TEMP_MIN } from '@/store/models/airModel';

const degrees = Array.from(
  { length: DEFAULT_TEMP_MAX - DEFAULT_TEMP_MIN + 1 },
  (_, index) => DEFAULT_TEMP_MIN + index,
);
const WIDTH = getScaleWidth(63);
const SIDES = 2;

interface TemperaturePickerProps {
  value: number;
  /** The user has turned to another temperature. */
  onChange: (degrees: number) => void;
}

/** A row of temperatures; the one in the middle is set. */
export function TemperaturePicker({ value, onChange }: TemperaturePickerProps) {
  const { view, scroll, choose } = useTurning({
    count: degrees.length,
    index: degrees.indexOf(value),
    size: WIDTH,
    horizontal: true,
    onChange: (index) => onChange(degrees[index]),
  });
  return (
    <View style={styles.row} role="radiogroup" accessibilityLabel="空调温度">
      <ScrollView ref={view} {...scroll} contentContainerStyle={{ paddingHorizontal: WIDTH * SIDES }}>
        {degrees.map((degree, index) => (
          <Pressable
            key={degree}
            role="radio"
            aria-checked={degree === value}
            onPress={() => choose(index)}
            style={styles.cell}
          >
            <Text
              style={[styles.text, degree === value && styles.chosen]}
              numberOfLines={1}
              ellipsizeMode="clip"
            >
              {degree.toFixed(1)}
            </Text>
          </Pressable>
        ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { width: WIDTH * (2 * SIDES + 1), height: getScaleWidth(60), alignSelf: 'center' },
  cell: { width: WIDTH, height: getScaleWidth(60), alignItems: 'center', justifyContent: 'center' },
  text: { fontFamily: 'D-DIN-PRO-Medium', fontSize: getScaleWidth(18), color: '#999A9C' },
  chosen: { fontSize: getScaleWidth(28), color: colors.text },
});
