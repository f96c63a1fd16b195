import { useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';
import { Button } from '@/components/Button';
import { Text } from '@/components/Text';
import { getScaleWidth } from '@/core/scale';
import { colorStyles } from '@/core/styles';

const DrawnPath = Animated.createAnimatedComponent(Path);

const GREEN = '#14CC8F';
const RING = 2 * Math.PI * 52;
const TICK = 76;

/** A ring closes, then its tick is drawn. */
function DoneMark() {
  const [ring] = useState(() => new Animated.Value(RING));
  const [tick] = useState(() => new Animated.Value(TICK));
  useEffect(() => {
    // The drawing thread of phones knows nothing of strokes.
    const draw = (line: Animated.Value, duration: number) =>
      Animated.timing(line, {
        toValue: 0,
        duration,
        easing: Easing.out(Easing.quad),
        useNativeDriver: false,
      });
    const drawing = Animated.sequence([draw(ring, 450), draw(tick, 300)]);
    drawing.start();
    return () => drawing.stop();
  }, [ring, tick]);

  const size = getScaleWidth(160);
  return (
    <Svg width={size} height={size} viewBox="0 0 160 160" fill="none">
      <Circle cx={80} cy={80} r={66} fill="#E7FAF4" />
      <DrawnPath
        d="M80 28a52 52 0 0 1 0 104a52 52 0 0 1 0-104"
        stroke={GREEN}
        strokeWidth={6}
        strokeDasharray={RING}
        strokeDashoffset={ring}
      />
      <DrawnPath
        d="M57 82l16 16 31-33"
        stroke={GREEN}
        strokeWidth={7}
        strokeLinecap="round"
        strokeLinejoin="round"
        strokeDasharray={TICK}
        strokeDashoffset={tick}
      />
    </Svg>
  );
}

export const SubmittedView = ({ onBack }: { onBack: () => void }) => (
  <View style={styles.page}>
    <DoneMark />
    <Text style={styles.title}>提交成功</Text>
    <Text style={styles.text}>您的绑定申请已提交，请耐心等待审核</Text>
    <Button text="返回" onPress={onBack} style={styles.button} />
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', paddingTop: getScaleWidth(60) },
  title: {
    marginTop: getScaleWidth(16),
    fontSize: getScaleWidth(20),
    fontWeight: 'bold',
    color: colorStyles.__color_main_.color,
  },
  text: {
    marginTop: getScaleWidth(10),
    fontSize: getScaleWidth(14),
    color: colorStyles.__color_auxiliary_87_.color,
  },
  button: { marginTop: getScaleWidth(48), marginLeft: 0 },
});
