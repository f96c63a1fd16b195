import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { Utils } from '@/components/vehicle/Utils';
import { colors } from '@/core/colors';
import type { AppNavigation } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { useModel } from '@/store/createModel';
import { vehicleModel, type VehicleState } from '@/store/models/vehicleModel';
import { Card } from './Card';
import { chargingText } from './chargingText';

const figures = ({ mock, mockInformation, information }: VehicleState) =>
  mock ? mockInformation : information;

/** The traction battery: how full it is, and whether it charges. */
export function PanelCharge() {
  const navigation = useNavigation<AppNavigation>();
  const soc = useModel(vehicleModel, (state) => Utils.getSoc(figures(state).vcuSoc || figures(state).soc));
  const charging = useModel(vehicleModel, (state) => chargingText(figures(state)));
  return (
    <Card
      icon={require('@/assets/images/car/icon_battery.png')}
      title="电池信息"
      height={getScaleWidth(70)}
      onPress={() => navigation.navigate('VehicleCharge')}
    >
      <View style={styles.row}>
        <Text style={styles.figure}>{soc}</Text>
        {soc !== '--' && <Text style={styles.unit}>%</Text>}
        {!!charging && (
          <Text style={styles.state} numberOfLines={1} ellipsizeMode="clip">
            · {charging}
          </Text>
        )}
      </View>
    </Card>
  );
}

const main = colors.text;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'baseline' },
  figure: {
    fontSize: getScaleWidth(22),
    lineHeight: getScaleWidth(24),
    fontFamily: 'D-DIN-PRO-Bold',
    color: main,
  },
  unit: { fontSize: getScaleWidth(14), color: main },
  state: {
    flexShrink: 1,
    marginLeft: getScaleWidth(4),
    fontSize: getScaleWidth(14),
    fontWeight: 'bold',
    color: main,
  },
});
