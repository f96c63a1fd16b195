import IconPropeller from '@tabler/icons-react-native/IconPropeller';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Slider } from '@/components/forms/Slider';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface FanSliderProps {
  value: number;
  onChange: (gear: number) => void;
}

/** The fan's eight levels. */
export function FanSlider({ value, onChange }: FanSliderProps) {
  const [held, setHeld] = useState<number>();
  return (
    <View style={styles.row}>
      <Slider
        label="风量"
        min={1}
        max={8}
        value={value}
        marks
        onValueChange={setHeld}
        onSlidingComplete={(gear) => {
          setHeld(undefined);
          onChange(gear);
        }}
        style={styles.slider}
      />
      <IconPropeller size={getScaleWidth(22)} strokeWidth={1.6} color={colors.text} />
      <Text style={styles.value}>{held ?? value}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  slider: { flex: 1, marginRight: getScaleWidth(16) },
  value: {
    width: getScaleWidth(24),
    textAlign: 'right',
    fontFamily: 'D-DIN-PRO-Medium',
    fontSize: getScaleWidth(20),
    color: colors.text,
  },
});
