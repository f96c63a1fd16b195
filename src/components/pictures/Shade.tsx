import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';
import { getScaleWidth } from '@/core/scale';

/** Dark enough for white texts on a white picture. */
const colors = ['#05161FB3', '#05161F9E', '#05161F00'] as const;
const FADE = getScaleWidth(56);

interface ShadeProps {
  /** The picture's edge that the texts stand at. */
  from: 'top' | 'bottom';
  /** How far from it they reach. */
  reach: number;
}

/** Keeps white texts readable on whatever picture comes. */
export const Shade = ({ from, reach }: ShadeProps) => (
  <LinearGradient
    colors={colors}
    locations={[0, reach / (reach + FADE), 1]}
    start={[0, from === 'top' ? 0 : 1]}
    end={[0, from === 'top' ? 1 : 0]}
    pointerEvents="none"
    style={[styles.shade, { [from]: 0, height: reach + FADE }]}
  />
);

const styles = StyleSheet.create({ shade: { position: 'absolute', left: 0, right: 0 } });
