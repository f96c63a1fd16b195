import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { TabStrip, type TabsProps } from '@/components/tabs/TabStrip';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

/** The series. */
export const VehicleTypeTitle = (props: TabsProps) => (
  <TabStrip
    {...props}
    renderTitle={(title, isSelected) => (
      <Text style={[styles.series, isSelected && styles.selectedSeries]}>{title}</Text>
    )}
  />
);

/** The types of a series. */
export const VehicleTypeSubTitle = (props: TabsProps) => (
  <View>
    <TabStrip
      {...props}
      renderTitle={(title, isSelected) => (
        <>
          <Text style={[styles.type, isSelected && styles.selectedType]}>{title}</Text>
          <LinearGradient
            colors={isSelected ? ['#2CAFFF', '#3771FA'] : [colors.clear, colors.clear]}
            start={[0, 0]}
            end={[1, 0]}
            style={styles.mark}
          />
        </>
      )}
    />
  </View>
);

const MAIN = colors.text;

const styles = StyleSheet.create({
  series: { fontSize: getScaleWidth(14), fontWeight: '400', color: MAIN, opacity: 0.5 },
  selectedSeries: { fontSize: getScaleWidth(18), fontWeight: '800', opacity: 1 },
  type: {
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(20),
    fontWeight: '400',
    color: MAIN,
    opacity: 0.5,
  },
  selectedType: { fontWeight: '700', opacity: 1 },
  mark: {
    width: getScaleWidth(26),
    height: getScaleWidth(2),
    marginTop: getScaleWidth(4),
    borderRadius: getScaleWidth(2),
  },
});
