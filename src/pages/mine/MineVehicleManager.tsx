/*
 * Shows the plate, frame number and model of the vehicle handed over in the route's data, with a
 * button to unbind it. The first two come from the route and the model type from the vehicle
 * store, so the card can be drawn before any request is answered. The owner's vehicle list is
 * requested as well, but only its refusal has a visible effect here.
 */
import { StyleSheet, View } from 'react-native';
import { reqOwnerVehicleList } from '@/api/vehicle';
import { RowCard } from '@/components/forms/RowCard';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { Text } from '@/components/Text';
import { UnbindButton } from '@/components/vehicle/UnbindButton';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { record, text } from '@/core/read';
import { accepted, Refusal } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { useAnswer } from '@/core/useAnswer';
import { useModel } from '@/store/createModel';
import { vehicleModel } from '@/store/models/vehicleModel';

/**
 * Route data is untyped, so it goes through this reader before a field is used.
 */
const vehicle = record({ plateNumber: text, vin: text });

/** One of the user's vehicles, which a driver can take from his own. */
export default function MineVehicleManager({ navigation, route }: ScreenProps<'MineVehicleManager'>) {
  // Data that cannot be read counts as an empty record. The plate then stays undefined, while vin
  // becomes an empty string.
  const { plateNumber, vin = '' } = vehicle(route.params?.data) ?? {};
  // In mock mode the type comes from mockInformation, otherwise from information. The selector
  // picks out just this one value.
  const modelType = useModel(vehicleModel, ({ mock, information, mockInformation }) =>
    mock ? mockInformation.modelType : information.modelType,
  );

  // The list is not kept. A Refusal carries a message meant for the user and is shown; for other
  // errors this handler does nothing.
  useAnswer(async () => accepted(await reqOwnerVehicleList(), '获取车辆权限失败！'), '', {
    onFailed: (error) => error instanceof Refusal && showToast(error.message),
  });

  // An empty model type also reads 未知车型, since || replaces an empty string as well as a missing
  // value. The labels serve as keys of the rows and must stay distinct.
  const facts = [
    ['车牌号', plateNumber],
    ['车架号', vin],
    ['车辆类型', modelType || '未知车型'],
  ];
  return (
    <Page>
      <TopBar navigation={navigation} text="车辆详情" />
      <RowCard>
        {facts.map(([label, value], index) => (
          <View key={label} style={[styles.row, index > 0 && styles.divided]}>
            <Text style={styles.label}>{label}</Text>
            <Text style={styles.value} numberOfLines={1}>
              {value}
            </Text>
          </View>
        ))}
      </RowCard>
      <UnbindButton navigation={navigation} vin={vin} plateNumber={plateNumber} style={styles.unbind} />
    </Page>
  );
}

/**
 * The dividing line belongs to the top of a row and is added from the second row on, so the card
 * has no line at its upper edge.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: getScaleWidth(56),
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(12),
    paddingHorizontal: getScaleWidth(16),
  },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.shadow },
  label: { fontSize: getScaleWidth(15), color: colors.text },
  value: { flex: 1, textAlign: 'right', fontSize: getScaleWidth(14), color: colors.textLabel },
  unbind: { marginTop: getScaleWidth(32) },
});
