/*
 * Lets the user pick a speed by slider, quick button or typing, and hands it to onConfirm. All
 * three go through choose, which stores the speed together with the mark of the last command at
 * that moment. The speed shown is that choice, or the truck's actual speed when there is none. A
 * choice is dropped when a newer mark reports success or the vehicle is left, and the panel then
 * follows the truck again.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Button } from '@/components/forms/Button';
import { Slider } from '@/components/forms/Slider';
import { Text, TextInput } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { useVehicleLeft } from '@/services/commandedVehicle';
import { useModel } from '@/store/createModel';
import { powerTakeOffModel } from '@/store/models/powerTakeOffModel';
import { cardStyles } from '../controls/cardStyles';
import type { Mark } from '../controls/useControl';
import { MAX_SPEED, possibleSpeed, typedSpeed } from './speed';

/**
 * Each of these is a multiple of 10 within MAX_SPEED, so possibleSpeed sends it unchanged.
 */
const quick = [500, 1000, 1500, 2000];
/**
 * For the slider only; a typed speed is rounded to 10, not 100.
 */
const STEP = 100;
const BLUE = '#4E80EF';

interface PanelSetPTOSpeedProps {
  /** How the last command ended. */
  mark?: Mark;
  /**
   * Receives a multiple of 10 between 0 and MAX_SPEED, since the speed passes through
   * possibleSpeed first.
   */
  onConfirm: (speed: number) => void;
}

/** Sets how fast the power take-off is to turn. What the user has chosen is his until the truck has taken it. */
export function PanelSetPTOSpeed({ mark, onConfirm }: PanelSetPTOSpeedProps) {
  // The model holds text; parseInt makes NaN of an empty or missing one, which becomes 0 here.
  const actual = useModel(powerTakeOffModel, ({ ptoActSpd }) => parseInt(ptoActSpd, 10) || 0);
  const [choice, setChoice] = useState<{ speed: number; before?: Mark }>();
  useVehicleLeft(() => setChoice(undefined));
  // Success alone isn't enough: the mark must also differ from the one stored with the choice.
  // Otherwise a choice made after an earlier success would vanish at once. A failed command leaves
  // the choice standing, so the user can confirm it again.
  const isTaken = mark !== choice?.before && mark?.isDone;
  const chosen = isTaken ? undefined : choice?.speed;
  // Not ||, because a chosen 0 must win over the actual speed.
  const speed = chosen ?? actual;
  // Keeps the number as given, so typing isn't disturbed: 2345 stays in the field until it loses
  // focus, and only then becomes 2000.
  const choose = (next: number) => setChoice({ speed: next, before: mark });

  return (
    <>
      <View style={[cardStyles.card, styles.card]}>
        <Text style={styles.speed}>{speed}</Text>
        <Text style={cardStyles.caption}>转速值(rpm)</Text>
        <View>
          <Slider
            label="取力器转速"
            max={MAX_SPEED}
            step={STEP}
            value={speed}
            onValueChange={choose}
            fill={BLUE}
            ground="#E6E6E6"
          />
          <View style={styles.scale}>
            {[0, MAX_SPEED / 2, MAX_SPEED].map((mark) => (
              <Text key={mark} style={cardStyles.caption}>
                {mark}
              </Text>
            ))}
          </View>
        </View>
        <View style={styles.quick}>
          {quick.map((value) => (
            <Pressable
              key={value}
              accessibilityRole="button"
              aria-selected={value === speed}
              onPress={() => choose(value)}
              style={({ pressed }) => [
                styles.choice,
                value === speed && styles.chosen,
                pressed && styles.pressed,
              ]}
            >
              <Text style={[styles.choiceText, value === speed && styles.chosenText]}>{value}</Text>
            </Pressable>
          ))}
        </View>
        <View style={[styles.field, speed % 500 !== 0 && styles.ownSpeed]}>
          <TextInput
            accessibilityLabel="转速值"
            value={String(speed)}
            onChangeText={(text) => choose(typedSpeed(text, speed))}
            onBlur={() => chosen !== undefined && choose(possibleSpeed(chosen))}
            keyboardType="number-pad"
            style={styles.input}
          />
          <Text style={styles.unit}>rpm</Text>
        </View>
      </View>
      <Button
        text="确认设置"
        onPress={() => {
          // Shows the rounded speed that is sent, 1230 for 1234, and stores the present mark
          // again, so that the answer to this command is the one that can release the choice.
          choose(possibleSpeed(speed));
          // Rounded from speed once more, because the state set above is only seen at the next
          // render.
          onConfirm(possibleSpeed(speed));
        }}
        style={styles.confirm}
      />
    </>
  );
}

/**
 * ownSpeed colours the field's border when the speed isn't a multiple of 500, such as 1230.
 */
const styles = StyleSheet.create({
  card: { gap: getScaleWidth(8) },
  speed: {
    textAlign: 'center',
    fontFamily: 'D-DIN-PRO-Bold',
    fontSize: getScaleWidth(40),
    lineHeight: getScaleWidth(46),
    color: colors.text,
  },
  scale: { flexDirection: 'row', justifyContent: 'space-between' },
  quick: { flexDirection: 'row', gap: getScaleWidth(10), marginTop: getScaleWidth(8) },
  choice: {
    flex: 1,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: getScaleWidth(8),
    borderColor: colors.line,
  },
  chosen: { borderColor: colors.blue },
  pressed: { backgroundColor: colors.panel },
  choiceText: { fontSize: getScaleWidth(14), fontVariant: ['tabular-nums'], color: colors.text },
  chosenText: { color: colors.blue },
  field: {
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    marginTop: getScaleWidth(4),
    paddingHorizontal: getScaleWidth(12),
    borderWidth: 1,
    borderRadius: getScaleWidth(8),
    borderColor: colors.line,
  },
  ownSpeed: { borderColor: colors.blue },
  input: { flex: 1, height: '100%', padding: 0, fontSize: getScaleWidth(15), color: colors.text },
  unit: { fontSize: getScaleWidth(14), color: colors.textSoft },
  confirm: { marginTop: getScaleWidth(20) },
});
