import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { shadowStyles } from '@/core/styles';
import { isBluetoothRoadOpen } from '@/services/ble/link';
import { useModel } from '@/store/createModel';
import { digitalKeyModel } from '@/store/models/digitalKeyModel';
import { doorModel } from '@/store/models/doorModel';
import { tirePressModel } from '@/store/models/tirePressModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { TirePressView } from './condition/TirePressView';

const states = ['在线', '行驶', '停车'];
const doorTexts = { open: '车门未锁', close: '车门已锁' };

/** How the current vehicle stands: its tyres, its state and its doors. */
export default function VehicleStatus({ navigation }: ScreenProps<'VehicleStatus'>) {
  const { left, right, bottom } = useSafeAreaInsets();
  const isMock = useModel(vehicleModel, ({ mock }) => mock);
  const information = useModel(vehicleModel, (state) => (isMock ? state.mockInformation : state.information));
  const { modelType, modelImage, vehicleStatus } = information;
  const isHeard = Object.keys(information).length > 0;
  // The last visit has left nothing about the doors: only a link tells of them.
  const isReported = useModel(vehicleModel, ({ vehicleStatusLoaded }) => vehicleStatusLoaded);
  const isNear = useModel(digitalKeyModel, isBluetoothRoadOpen);
  const tires = useModel(tirePressModel, (state) => (isMock ? state.mockTirePress : state.tirePress));
  const doors = useModel(doorModel, (state) => (isMock ? state.mockCarDoor : state.carDoor));

  return (
    <Page style={{ paddingLeft: left, paddingRight: right }}>
      <TopBar navigation={navigation} text="车辆状态" />
      <ScrollView contentContainerStyle={{ paddingBottom: bottom + getScaleWidth(24) }}>
        <TirePressView tires={tires} picture={modelImage} />
        <Text style={styles.model}>{isHeard ? modelType || '未知车型' : '--'}</Text>
        <View style={[styles.card, shadowStyles.__shadow_default_]}>
          <Text style={styles.title}>车况</Text>
          <Row label="车辆状态" value={isHeard ? (states[vehicleStatus ?? -1] ?? '离线') : '--'} />
          <Row label="车门" value={isMock || isReported || isNear ? doorTexts[doors] : '--'} />
        </View>
      </ScrollView>
    </Page>
  );
}

const Row = ({ label, value }: { label: string; value: string }) => (
  <View style={styles.row}>
    <Text style={styles.label}>{label}</Text>
    <Text style={styles.value}>{value}</Text>
  </View>
);

const styles = StyleSheet.create({
  model: {
    position: 'absolute',
    top: getScaleWidth(14),
    left: getScaleWidth(16),
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(20),
    fontWeight: 'bold',
    color: colors.text,
  },
  card: {
    width: getScaleWidth(347),
    alignSelf: 'center',
    marginTop: getScaleWidth(12),
    padding: getScaleWidth(16),
    gap: getScaleWidth(12),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  title: { fontSize: getScaleWidth(16), fontWeight: 'bold', color: colors.text },
  row: { flexDirection: 'row', justifyContent: 'space-between' },
  label: { fontSize: getScaleWidth(14), color: colors.textSoft },
  value: { fontSize: getScaleWidth(14), color: colors.text },
});
