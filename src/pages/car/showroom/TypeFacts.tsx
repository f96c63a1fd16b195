import { Pressable, StyleSheet, View } from 'react-native';
import { useEntry } from '@/account/useEntry';
import type { VehicleTypeEntry } from '@/api/vehicleTypes';
import { useLoginTipRoom } from '@/components/page/LoginTip';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface TypeFactsProps {
  type?: VehicleTypeEntry;
  /** The place of this type among so many. */
  index: number;
  count: number;
}

/** A vehicle type's key figures and its test drive, at the lower end of the first screen. */
export function TypeFacts({ type, index, count }: TypeFactsProps) {
  const entry = useEntry();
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
      <Pressable
        accessibilityRole="button"
        onPress={entry((navigation) => navigation.navigate('BookATrial', { data: type }))}
        style={({ pressed }) => [styles.trial, pressed && styles.pressed]}
      >
        <Text style={styles.trialText}>预约试用</Text>
      </Pressable>
      <View style={styles.dots}>
        {count > 1 &&
          Array.from({ length: count }, (_, dot) => (
            <View key={dot} style={[styles.dot, dot === index && styles.lit]} />
          ))}
      </View>
    </View>
  );
}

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
  trial: {
    height: getScaleWidth(45),
    alignItems: 'center',
    justifyContent: 'center',
    marginHorizontal: getScaleWidth(34),
    borderWidth: 1,
    borderColor: colors.white,
    borderRadius: getScaleWidth(6),
  },
  pressed: { backgroundColor: '#FFFFFF33' },
  trialText: { fontSize: getScaleWidth(16), color: colors.white },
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
