/*
 * Shows a tag for an unlocked door, battery preheating and auxiliary battery charging, each read
 * from its own model. The row fades with the opacity handed in by the page.
 */
import { Animated, StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { useModel } from '@/store/createModel';
import { chargeModel } from '@/store/models/chargeModel';
import { doorModel } from '@/store/models/doorModel';
import { powerModel } from '@/store/models/powerModel';
import { vehicleModel } from '@/store/models/vehicleModel';

/** What is on or open at the vehicle, as soon as it has reported. */
export function StatusTags({ opacity }: { opacity: Animated.AnimatedInterpolation<number> }) {
  // Until the vehicle status has loaded, the door, power and charge states are not to be shown as
  // facts.
  const isKnown = useModel(vehicleModel, (state) => state.vehicleStatusLoaded);
  const isUnlocked = useModel(doorModel, ({ carDoor }) => carDoor === 'open');
  const isPreheating = useModel(powerModel, ({ carPower }) => carPower === 'open');
  const isToppingUp = useModel(chargeModel, ({ carCharge }) => carCharge.rechargeStatus === 'open');
  // A condition that is false leaves false in the array, and the filter drops it. Unlocked and
  // topping up without preheating gives two tags in that order; while the status is unknown, none
  // remain.
  const tags = [isUnlocked && '车门未锁', isPreheating && '电池预热中', isToppingUp && '蓄电池补电中'].filter(
    (tag) => isKnown && tag,
  );

  return (
    <Animated.View style={[styles.row, { opacity }]}>
      {tags.map((tag) => (
        <View key={tag as string} style={styles.tag}>
          <View style={styles.dot} />
          <Text style={styles.text}>{tag}</Text>
        </View>
      ))}
    </Animated.View>
  );
}

/**
 * The minimum height keeps the row's place when it has no tags, so the figures below do not jump
 * as tags come and go.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(6),
    minHeight: getScaleWidth(36),
    paddingHorizontal: getScaleWidth(14),
  },
  tag: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(4),
    height: getScaleWidth(18),
    paddingHorizontal: getScaleWidth(8),
    borderRadius: getScaleWidth(9),
    backgroundColor: 'rgba(33, 37, 41, 0.1)',
  },
  dot: {
    width: getScaleWidth(6),
    height: getScaleWidth(6),
    borderRadius: getScaleWidth(3),
    backgroundColor: '#FF4343',
  },
  text: {
    fontSize: getScaleWidth(10),
    lineHeight: getScaleWidth(14),
    color: colors.text,
  },
});
