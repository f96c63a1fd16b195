import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';

const colors = ['#05161FA6', '#05161F80', '#05161F00'] as const;

interface ShadeProps {
  /** From which edge of the picture it comes. */
  from: 'top' | 'bottom';
  height: number;
}

/** Keeps white texts readable on whatever picture comes. */
export const Shade = ({ from, height }: ShadeProps) => (
  <LinearGradient
    colors={colors}
    locations={[0, 0.5, 1]}
    start={[0, from === 'top' ? 0 : 1]}
    end={[0, from === 'top' ? 1 : 0]}
    pointerEvents="none"
    style={[styles.shade, { [from]: 0, height }]}
  />
);

const styles = StyleSheet.create({ shade: { position: 'absolute', left: 0, right: 0 } });
