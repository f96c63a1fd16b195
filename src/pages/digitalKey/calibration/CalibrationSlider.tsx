import IconMinus from '@tabler/icons-react-native/IconMinus';
import IconPlus from '@tabler/icons-react-native/IconPlus';
import { useState } from 'react';
import { Image, StyleSheet, View, type ImageSourcePropType } from 'react-native';
import { IconButton } from '@/components/forms/IconButton';
import { Slider } from '@/components/forms/Slider';
import { Text, TextInput } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { colorStyles, flexStyles, fontSizeStyles } from '@/core/styles';
import { distanceOf, inRange, MAX_DISTANCE, MIN_DISTANCE } from './distances';

interface CalibrationSliderProps {
  label: string;
  icon: ImageSourcePropType;
  value: number;
  onValueChange: (value: number) => void;
}

/** One distance, to be dragged, stepped or typed. */
export function CalibrationSlider({ label, icon, value, onValueChange }: CalibrationSliderProps) {
  // What is typed stays as it is until editing ends: "1" may become "12".
  const [typed, setTyped] = useState<string>();

  const type = (text: string) => {
    setTyped(text);
    const distance = distanceOf(text);
    if (distance !== undefined) onValueChange(distance);
  };

  /** The number field may still be in use. */
  const set = (distance: number) => {
    setTyped(undefined);
    onValueChange(inRange(distance));
  };

  return (
    <View style={styles.row}>
      <View style={flexStyles.__row_v_center_}>
        <Image source={icon} style={styles.icon} />
        <Text style={[styles.label, colorStyles.__color_main_, fontSizeStyles.__size_14_]}>{label}</Text>
        <TextInput
          accessibilityLabel={`${label}距离`}
          style={[styles.field, colorStyles.__color_main_, fontSizeStyles.__size_14_]}
          value={typed ?? String(value)}
          onChangeText={type}
          onBlur={() => setTyped(undefined)}
          keyboardType="numeric"
          maxLength={3}
          selectTextOnFocus
        />
      </View>
      <View style={flexStyles.__row_v_center_}>
        <IconButton label={`${label}减少`} size={ICON_SIZE} onPress={() => set(value - 1)}>
          <IconMinus size={ICON_SIZE} color={colors.textMuted} />
        </IconButton>
        <Slider
          label={label}
          min={MIN_DISTANCE}
          max={MAX_DISTANCE}
          value={value}
          onValueChange={set}
          fill="#4285F4"
          style={styles.slider}
        />
        <IconButton label={`${label}增加`} size={ICON_SIZE} onPress={() => set(value + 1)}>
          <IconPlus size={ICON_SIZE} color={colors.textMuted} />
        </IconButton>
      </View>
    </View>
  );
}

const ICON_SIZE = getScaleWidth(20);
/** The line with the number, the slider below it, and the space around them. */
export const SLIDER_HEIGHT = getScaleWidth(32 + 6 + 2 * 10) + 44;

const styles = StyleSheet.create({
  row: { height: SLIDER_HEIGHT, justifyContent: 'center', gap: getScaleWidth(6) },
  icon: { width: getScaleWidth(16), height: getScaleWidth(16) },
  label: { flex: 1, marginLeft: getScaleWidth(6) },
  field: {
    width: getScaleWidth(56),
    height: getScaleWidth(32),
    padding: 0,
    textAlign: 'center',
    borderRadius: getScaleWidth(6),
    backgroundColor: colors.panel,
  },
  slider: { flex: 1, marginHorizontal: getScaleWidth(8) },
});
