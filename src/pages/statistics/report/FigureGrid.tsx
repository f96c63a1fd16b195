import { StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { formerStyle } from './section';

interface GridFigure {
  /**
   * Kept on one line: a long one is drawn smaller to fit its cell.
   */
  value: string;
  /**
   * An empty unit is left out just like a missing one.
   */
  unit?: string;
  /**
   * Also the cell's key, so no two figures of a grid may share it.
   */
  label: string;
}

interface FigureGridProps {
  figures: GridFigure[];
  /** They belong to the choice before. */
  isFormer?: boolean;
}

/** Large figures beside each other, each above its name. */
export const FigureGrid = ({ figures, isFormer = false }: FigureGridProps) => (
  <View style={[styles.row, formerStyle(isFormer)]}>
    {figures.map(({ value, unit, label }) => (
      <View key={label} style={styles.cell}>
        <Text style={styles.value} numberOfLines={1} adjustsFontSizeToFit>
          {value}
          {!!unit && <Text style={styles.unit}>{unit}</Text>}
        </Text>
        <Text style={styles.label}>{label}</Text>
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', paddingHorizontal: getScaleWidth(8) },
  cell: { flex: 1, alignItems: 'center', gap: getScaleWidth(4), paddingVertical: getScaleWidth(8) },
  value: { fontFamily: 'D-DIN-PRO-Bold', fontSize: getScaleWidth(22), color: colors.text },
  unit: { fontFamily: 'D-DIN-PRO-Medium', fontSize: getScaleWidth(12) },
  label: { fontSize: getScaleWidth(12), color: colors.textMuted },
});
