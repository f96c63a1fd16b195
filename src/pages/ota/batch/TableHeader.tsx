import IconChevronDown from '@tabler/icons-react-native/IconChevronDown';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { recordStates } from './recordStates';

/** Over the vehicles. */
export const VehicleHeader = () => (
  <View style={styles.header}>
    <Text style={styles.title} accessibilityRole="header">
      车辆软件升级
    </Text>
  </View>
);

interface RecordHeaderProps {
  filter: number;
  onFilter: (status: number) => void;
}

/** Over the records: chooses those in one state. */
export function RecordHeader({ filter, onFilter }: RecordHeaderProps) {
  const [open, setOpen] = useState(false);
  const choose = (status: number) => {
    setOpen(false);
    onFilter(status);
  };
  return (
    <View style={styles.header}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`筛选：${recordStates[filter].text}`}
        aria-expanded={open}
        onPress={() => setOpen(!open)}
        style={({ pressed }) => [styles.filter, pressed && styles.pressed]}
      >
        <Text style={styles.title}>{recordStates[filter].text}</Text>
        <IconChevronDown size={getScaleWidth(16)} color={colors.textSoft} />
      </Pressable>
      {open && (
        <View style={styles.menu} role="menu">
          {recordStates.map(({ text }, status) => (
            <Pressable
              key={status}
              accessibilityRole="menuitem"
              onPress={() => choose(status)}
              style={({ pressed }) => [styles.entry, status > 0 && styles.divided, pressed && styles.pressed]}
            >
              <Text style={[styles.entryText, status === filter && styles.chosen]}>{text}</Text>
            </Pressable>
          ))}
        </View>
      )}
    </View>
  );
}

const HEIGHT = getScaleWidth(48);

const styles = StyleSheet.create({
  // Its menu lies over the rows.
  header: {
    zIndex: 1,
    height: HEIGHT,
    justifyContent: 'center',
    paddingHorizontal: getScaleWidth(16),
    borderBottomWidth: 1,
    borderBottomColor: colors.stripe,
    borderTopLeftRadius: getScaleWidth(12),
    borderTopRightRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  title: { fontSize: getScaleWidth(14), fontWeight: '500', color: colors.text },
  filter: {
    height: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: getScaleWidth(4),
  },
  pressed: { opacity: 0.6 },
  menu: {
    position: 'absolute',
    top: HEIGHT,
    left: getScaleWidth(8),
    minWidth: getScaleWidth(128),
    paddingHorizontal: getScaleWidth(12),
    borderWidth: 1,
    borderColor: colors.line,
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.white,
    boxShadow: `0 4px 12px ${colors.shadow}`,
  },
  entry: { minHeight: 44, justifyContent: 'center' },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.line },
  entryText: { fontSize: getScaleWidth(14), color: colors.text },
  chosen: { fontWeight: 'bold' },
});
