/*
 * Draws the bars on top of the two lists, one a fixed title and the other a menu that filters the
 * records. Both share one style, so they look alike when the tabs change. The menu is built from
 * recordStates, whose order gives the statuses their numbers.
 */
import { StyleSheet, View } from 'react-native';
import { MenuButton } from '@/components/dialogs/MenuButton';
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
  /**
   * An index into recordStates, so it must lie between 0 and 6: 0 shows "全部", 2 shows "预约失败". A
   * number beyond the list would throw while rendering.
   */
  filter: number;
  onFilter: (status: number) => void;
}

/** Over the records: chooses those in one state. */
export const RecordHeader = ({ filter, onFilter }: RecordHeaderProps) => (
  <View style={styles.header}>
    <MenuButton
      accessibilityLabel={`筛选：${recordStates[filter].text}`}
      texts={recordStates.map(({ text }) => text)}
      chosen={filter}
      onChoose={onFilter}
      style={styles.filter}
    >
      <Text style={styles.title}>{recordStates[filter].text}</Text>
    </MenuButton>
  </View>
);

/**
 * The filter takes the full height of the bar but only the width of its text, so the rest of the
 * bar doesn't open the menu.
 */
const styles = StyleSheet.create({
  header: {
    height: getScaleWidth(48),
    justifyContent: 'center',
    paddingHorizontal: getScaleWidth(16),
    borderBottomWidth: 1,
    borderBottomColor: colors.stripe,
    borderTopLeftRadius: getScaleWidth(12),
    borderTopRightRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  title: { fontSize: getScaleWidth(14), fontWeight: '500', color: colors.text },
  filter: { height: '100%', alignSelf: 'flex-start' },
});
