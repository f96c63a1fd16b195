import { isValidElement, type ReactElement } from 'react';
import { Image, Pressable, StyleSheet, View, type ImageSourcePropType } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

export interface GridEntry {
  label: string;
  /** A picture, or an icon drawn as it is. */
  picture: ImageSourcePropType | ReactElement;
  onPress: () => void;
  /** Something new waits behind it. */
  hasNews?: boolean;
}

/** A titled card of entries, four to a row; entries of every card stand under each other. */
export function ServiceGrid({ title, entries }: { title: string; entries: GridEntry[] }) {
  return (
    <View style={styles.card}>
      <Text style={styles.title}>{title}</Text>
      <View style={styles.rows}>
        {entries.map(({ label, picture, onPress, hasNews }) => (
          <Pressable
            key={label}
            accessibilityRole="button"
            accessibilityLabel={hasNews ? `${label}，有新版本` : label}
            onPress={onPress}
            style={({ pressed }) => [styles.cell, pressed && styles.pressed]}
          >
            {isValidElement(picture) ? (
              <View style={styles.icon}>{picture}</View>
            ) : (
              <Image source={picture as ImageSourcePropType} style={styles.picture} />
            )}
            <View style={styles.label}>
              <Text style={styles.labelText} numberOfLines={1}>
                {label}
              </Text>
              {hasNews && <View style={styles.dot} />}
            </View>
          </Pressable>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    marginTop: getScaleWidth(12),
    marginHorizontal: getScaleWidth(14),
    paddingTop: getScaleWidth(14),
    paddingBottom: getScaleWidth(6),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
    boxShadow: '0 4px 16px rgba(27, 61, 110, 0.05)',
  },
  title: {
    marginHorizontal: getScaleWidth(14),
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(20),
    fontWeight: 'bold',
    color: colors.text,
  },
  rows: { flexDirection: 'row', flexWrap: 'wrap', marginTop: getScaleWidth(4) },
  cell: {
    width: '25%',
    height: getScaleWidth(64),
    alignItems: 'center',
    justifyContent: 'center',
    gap: getScaleWidth(8),
    borderRadius: getScaleWidth(8),
  },
  pressed: { backgroundColor: colors.panel },
  picture: { width: getScaleWidth(20), height: getScaleWidth(20) },
  icon: { height: getScaleWidth(24), justifyContent: 'center' },
  label: { flexDirection: 'row' },
  labelText: {
    fontSize: getScaleWidth(12),
    lineHeight: getScaleWidth(16),
    color: colors.text,
  },
  dot: {
    position: 'absolute',
    top: 0,
    right: getScaleWidth(-6),
    width: getScaleWidth(4),
    height: getScaleWidth(4),
    borderRadius: getScaleWidth(2),
    backgroundColor: colors.alarm,
  },
});
