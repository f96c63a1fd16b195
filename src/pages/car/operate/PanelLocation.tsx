/*
 * Shows the address of the vehicle, or of the mock one, on a card that opens the map.
 */
import { useNavigation } from '@react-navigation/native';
import { StyleSheet } from 'react-native';
import { loadPage } from '@/components/map/loadPage';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { AppNavigation } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { useModel } from '@/store/createModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { Card } from '../controls/Card';

/** Where the vehicle is; a press shows it on the map. */
export function PanelLocation() {
  const navigation = useNavigation<AppNavigation>();
  // The car's own address wins over the live location unless it is null or undefined. An empty
  // string is kept and ends up as 位置信息未知 below.
  const address = useModel(vehicleModel, ({ mock, mockLocation, currentCar, location }) =>
    mock ? mockLocation.address : (currentCar?.address ?? location.address),
  );
  // onPressIn comes before onPress, so the map page starts loading while the finger is still down;
  // navigation does not wait for it.
  return (
    <Card
      icon={require('@/assets/images/car/icon_loc.png')}
      title="位置"
      height={getScaleWidth(88)}
      onPressIn={() => void loadPage()}
      onPress={() => navigation.navigate('CarMap')}
    >
      <Text style={styles.address} numberOfLines={2}>
        {address || '位置信息未知'}
      </Text>
    </Card>
  );
}

const styles = StyleSheet.create({
  address: {
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(19),
    fontWeight: 'bold',
    color: colors.text,
  },
});
