/*
 * Lists one version's equipment as rows of name and value, with a button under them that calls the
 * hotline. The JSON text goes through equipmentOf, which gives no rows for text it can't read, so
 * the note above and the button below remain in any case. The number comes from the store and is
 * the same for all versions.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '@/components/forms/Button';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { callPhone } from '@/core/systemSettings';
import { useModel } from '@/store/createModel';
import { buyCarModel } from '@/store/models/buyCarModel';
import { equipmentOf } from './equipment';

/** What one version is equipped with, and the line to ask more. */
export function VehicleTypeScreen({ data }: { data?: string }) {
  // The selector picks only the number out of the model's state.
  const hotPhone = useModel(buyCarModel, (state) => state.hotPhone);
  // The titles can serve as keys because they are the names of one JSON object, which can't hold a
  // name twice: of two equal names, parsing keeps the last value.
  return (
    <ScrollView showsVerticalScrollIndicator={false} style={styles.page}>
      <Text style={styles.tip}>Tips：配置仅供参考，具体配置请以订单配置表为准</Text>
      {equipmentOf(data).map((item) => (
        <ItemVehicleInfoSingleRender key={item.title} item={item} />
      ))}
      <View style={styles.foot}>
        <Button
          text="热线电话"
          onPress={() => void callPhone(hotPhone)}
          style={styles.button}
          textStyle={styles.buttonText}
        />
      </View>
    </ScrollView>
  );
}

/**
 * The name keeps its width, and a long value shrinks and wraps beside it.
 */
const ItemVehicleInfoSingleRender = ({ item }: { item: { title: string; value: string } }) => (
  <View style={styles.row}>
    <Text style={styles.title}>{item.title}</Text>
    <Text style={styles.value}>{item.value}</Text>
  </View>
);

/**
 * A row has a minimum height, not a fixed one, so it grows with a value of several lines.
 */
const styles = StyleSheet.create({
  page: { flex: 1, paddingHorizontal: getScaleWidth(14), backgroundColor: colors.white },
  tip: { fontSize: getScaleWidth(12), color: '#BABABA' },
  row: {
    minHeight: getScaleWidth(40),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: getScaleWidth(16),
  },
  title: { fontSize: getScaleWidth(14), color: '#616161' },
  value: {
    flexShrink: 1,
    fontSize: getScaleWidth(14),
    fontWeight: 'bold',
    textAlign: 'right',
    color: colors.text,
  },
  foot: { height: getScaleWidth(98), alignItems: 'center', justifyContent: 'center' },
  button: {
    width: getScaleWidth(300),
    height: getScaleWidth(44),
    marginLeft: 0,
    backgroundColor: colors.black,
  },
  buttonText: { fontSize: getScaleWidth(16) },
});
