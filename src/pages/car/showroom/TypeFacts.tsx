/*
 * Lays a vehicle type's tip, figures, test drive button and page dots over the lower end of the
 * pager's picture. It keeps no state: the pager's index selects both the type and the lit dot.
 * Only the button takes touches, so that swipes and presses elsewhere reach the page beneath.
 */
import { StyleSheet, View } from 'react-native';
import type { VehicleTypeEntry } from '@/api/vehicleTypes';
import { useLoginTipRoom } from '@/components/page/LoginTip';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { TrialButton } from './TrialButton';

interface TypeFactsProps {
  /**
   * Undefined when the list has no entry at the index; the texts then stay empty but the button
   * remains.
   */
  type?: VehicleTypeEntry;
  /** The place of this type among so many. */
  index: number;
  /**
   * With one type or none no dots are drawn, yet their row keeps its height and the button does
   * not move.
   */
  count: number;
}

/** A vehicle type's key figures and its test drive, at the lower end of the first screen. */
export function TypeFacts({ type, index, count }: TypeFactsProps) {
  // Used as the distance from the bottom, so the whole block rises by the room kept for the login
  // tip.
  const room = useLoginTipRoom();
  return (
    <View style={[styles.block, { bottom: room }]} pointerEvents="box-none">
      <Text style={styles.tip}>{type?.tip}</Text>
      <View style={styles.attributes}>
        {type?.attributes.map(({ name, content }, place) => (
          <View key={place} style={place ? styles.attribute : styles.first}>
            <Text style={styles.figure}>{content}</Text>
            <Text style={styles.label}>{name}</Text>
          </View>
        ))}
      </View>
      <TrialButton type={type} color={colors.white} margin={getScaleWidth(34)} />
      <View style={styles.dots}>
        {count > 1 &&
          Array.from({ length: count }, (_, dot) => (
            <View key={dot} style={[styles.dot, dot === index && styles.lit]} />
          ))}
      </View>
    </View>
  );
}

/**
 * The first figure gets a little more width than the others: of three, it takes 1.2 parts in 3.2
 * of what the gaps leave. The block itself is box-none and its texts and dots are none, which is
 * what lets touches through.
 */
const styles = StyleSheet.create({
  block: { position: 'absolute', left: 0, right: 0 },
  tip: {
    marginBottom: getScaleWidth(10),
    fontSize: getScaleWidth(8),
    fontWeight: '500',
    textAlign: 'center',
    color: colors.white,
    opacity: 0.6,
    pointerEvents: 'none',
  },
  attributes: {
    flexDirection: 'row',
    gap: getScaleWidth(8),
    marginHorizontal: getScaleWidth(34),
    marginBottom: getScaleWidth(16),
    pointerEvents: 'none',
  },
  first: { flex: 1.2 },
  attribute: { flex: 1 },
  figure: {
    fontSize: getScaleWidth(12),
    lineHeight: getScaleWidth(18),
    fontVariant: ['tabular-nums'],
    color: colors.white,
  },
  label: { fontSize: getScaleWidth(10), lineHeight: getScaleWidth(15), color: '#FFFFFFAA' },
  dots: {
    height: getScaleWidth(2),
    flexDirection: 'row',
    justifyContent: 'center',
    gap: getScaleWidth(6),
    marginTop: getScaleWidth(16),
    marginBottom: getScaleWidth(12),
    pointerEvents: 'none',
  },
  dot: { width: getScaleWidth(10), borderRadius: getScaleWidth(4), backgroundColor: '#FFFFFF7F' },
  lit: { backgroundColor: colors.white },
});
