/*
 * Draws one column of the progress line: label, pointer, icon between two halves of the track, and
 * time. Columns put side by side form a continuous line, as each brings its own half to the left
 * and right. Comparing `index` with `reached` yields two separate looks: equal means current, and
 * equal or lower means passed. The column keeps no state and depends on the parent for both
 * numbers.
 */
import IconCircleCheck from '@tabler/icons-react-native/IconCircleCheck';
import IconClipboardText from '@tabler/icons-react-native/IconClipboardText';
import IconMapPin from '@tabler/icons-react-native/IconMapPin';
import IconTruck from '@tabler/icons-react-native/IconTruck';
import IconUserCheck from '@tabler/icons-react-native/IconUserCheck';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { steps } from './progress';

/**
 * Parallel to `steps`: the icon is found by position. A further step needs an icon at the same
 * place, or rendering fails on an undefined component.
 */
const icons = [IconClipboardText, IconUserCheck, IconTruck, IconMapPin, IconCircleCheck];

interface ProgressStepProps {
  label: string;
  /**
   * Empty as long as no record of the step exists.
   */
  time: string;
  /** Its place among the steps. */
  index: number;
  /** The furthest step so far. */
  reached: number;
}

/** One step of an order's way, with the track that leads through it. */
export function ProgressStep({ label, time, index, reached }: ProgressStepProps) {
  // Exactly one column is current while `reached` lies within 0 to 4. Progress beyond the last
  // step, such as 7, fills all five circles and highlights no label.
  const isCurrent = index === reached;
  const Icon = icons[index];
  // Screen readers get the column as one element, with label and time read together. The track
  // halves at both outer ends are made clear, not removed, which keeps the first and last circle
  // centred.
  return (
    <View
      style={styles.step}
      accessible
      accessibilityLabel={`${label}，${time}`}
      aria-current={isCurrent}
      // Phones know no current one.
      aria-selected={isCurrent}
    >
      <View style={[styles.pill, isCurrent && styles.current]}>
        <Text style={[styles.label, isCurrent && styles.currentLabel]}>{label}</Text>
      </View>
      <Text style={[styles.mark, isCurrent && styles.currentMark]}>▼</Text>
      <View style={styles.track}>
        <View style={[styles.line, index === 0 && styles.hidden]} />
        <View style={[styles.picture, index <= reached && styles.reached]}>
          <Icon
            size={getScaleWidth(15)}
            strokeWidth={1.6}
            color={index <= reached ? colors.white : colors.textFaint}
          />
        </View>
        <View style={[styles.line, index === steps.length - 1 && styles.hidden]} />
      </View>
      <Text style={[styles.time, isCurrent && styles.currentTime]} numberOfLines={2}>
        {time}
      </Text>
    </View>
  );
}

/**
 * Things not in use keep their place, so columns stay aligned: the pointer of other steps is
 * clear, and an empty time still takes 28, which is two lines of 14.
 */
const styles = StyleSheet.create({
  step: { flex: 1, alignItems: 'center' },
  pill: { paddingHorizontal: getScaleWidth(8), borderRadius: getScaleWidth(10) },
  current: { backgroundColor: colors.blue },
  label: { fontSize: getScaleWidth(12), lineHeight: getScaleWidth(20), color: colors.textFaint },
  currentLabel: { color: colors.white },
  mark: { fontSize: getScaleWidth(8), lineHeight: getScaleWidth(12), color: colors.clear },
  currentMark: { color: colors.blue },
  track: { alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center' },
  line: { flex: 1, height: 1, backgroundColor: colors.line },
  hidden: { backgroundColor: colors.clear },
  picture: {
    width: getScaleWidth(25),
    height: getScaleWidth(25),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(12.5),
    backgroundColor: colors.stripe,
  },
  reached: { backgroundColor: colors.blue },
  time: {
    marginTop: getScaleWidth(6),
    fontSize: getScaleWidth(10),
    lineHeight: getScaleWidth(14),
    minHeight: getScaleWidth(28),
    textAlign: 'center',
    fontVariant: ['tabular-nums'],
    color: colors.textFaint,
  },
  currentTime: { color: colors.text },
});
