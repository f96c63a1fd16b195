/*
 * Lays out a charge limit as a card, with the current value on top, optional content below it, and
 * a slider between its two written ends. It keeps no state: the parent passes `limit` and has to
 * pass the new one back for the figure to follow the slider.
 */
import type { ReactNode } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { Slider } from '@/components/forms/Slider';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { cardStyles } from '../controls/cardStyles';

interface LimitCardProps {
  limit: number;
  min: number;
  /**
   * From 10 upwards the slider is given `marks` too; a step of 1 goes without them.
   */
  step: number;
  /**
   * Called for changes of the slider's value, so it suits showing and not saving.
   */
  onMove: (limit: number) => void;
  /**
   * Called when a slide is complete, with the limit to act on.
   */
  onChoose: (limit: number) => void;
  /** Beside the limit. */
  info?: ReactNode;
  /** Between the limit and its slider. */
  children?: ReactNode;
}

const FULL = 100;

/** Up to which state of charge the truck is charged. */
export const LimitCard = ({ limit, min, step, onMove, onChoose, info, children }: LimitCardProps) => (
  <View style={[cardStyles.card, cardStyles.rows]}>
    <View style={cardStyles.row}>
      <Image source={require('@/assets/images/car/icon_battery.png')} style={styles.icon} />
      <Text style={cardStyles.label}>充电上限</Text>
      {info}
      <Text style={styles.limit}>{limit}%</Text>
    </View>
    {children}
    <View style={cardStyles.row}>
      <Text style={styles.end}>{min}%</Text>
      <Slider
        label="充电上限"
        min={min}
        max={FULL}
        step={step}
        value={limit}
        marks={step >= 10}
        onValueChange={onMove}
        onSlidingComplete={onChoose}
        style={styles.slider}
      />
      <Text style={styles.end}>{FULL}%</Text>
    </View>
  </View>
);

const styles = StyleSheet.create({
  icon: { width: getScaleWidth(20), height: getScaleWidth(20) },
  limit: {
    marginLeft: 'auto',
    fontFamily: 'D-DIN-PRO-Bold',
    fontSize: getScaleWidth(20),
    color: colors.text,
  },
  end: { fontSize: getScaleWidth(12), fontVariant: ['tabular-nums'], color: colors.textSoft },
  slider: { flex: 1 },
});
