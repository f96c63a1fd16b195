import { Pressable, StyleSheet } from 'react-native';
import Svg, { Defs, LinearGradient, Stop, Text } from 'react-native-svg';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

const WIDTH = getScaleWidth(72);
const HEIGHT = getScaleWidth(26);

/** The way to the daily check-in: its label turns from blue to rose. */
export const GradientText = ({ onPress }: { onPress: () => void }) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel="签到有礼"
    hitSlop={getScaleWidth(10)}
    onPress={onPress}
    style={({ pressed }) => [styles.button, pressed && styles.pressed]}
  >
    <Svg width={WIDTH} height={HEIGHT} aria-hidden>
      <Defs>
        <LinearGradient id="check-in" gradientUnits="userSpaceOnUse" x1={0} y1={0} x2={WIDTH} y2={0}>
          <Stop offset={0.6} stopColor="#3A7BFF" />
          <Stop offset={1} stopColor="#FFCFCD" />
        </LinearGradient>
      </Defs>
      <Text
        x={WIDTH / 2}
        y={getScaleWidth(17.5)}
        textAnchor="middle"
        fontSize={getScaleWidth(12.5)}
        fontWeight="bold"
        fill="url(#check-in)"
      >
        签到有礼
      </Text>
    </Svg>
  </Pressable>
);

const styles = StyleSheet.create({
  button: { borderRadius: HEIGHT / 2, backgroundColor: colors.white, overflow: 'hidden' },
  pressed: { opacity: 0.8 },
});
