/*
 * Shows as a small sign, with or without words, whether the vehicle's state is loaded. One flag
 * from the vehicle model decides text, picture and colour; the props only choose how they are
 * shown.
 */
import { Image, StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { useModel } from '@/store/createModel';
import { vehicleModel } from '@/store/models/vehicleModel';

interface VehicleConnectProps {
  /** The picture tells the state, on `background`; otherwise the ground's colour does. */
  icon?: boolean;
  background?: string;
  /**
   * Leaves the words out and sets the picture in a padded pill; screen readers still get the words
   * from the row's label.
   */
  noloadText?: boolean;
}

/** Whether the current vehicle's live state has arrived from the cloud. */
export function VehicleConnect({ icon, background, noloadText }: VehicleConnectProps) {
  // Mock mode counts as connected, whatever has been loaded.
  const isLinked = useModel(vehicleModel, ({ mock, vehicleStatusLoaded }) => mock || vehicleStatusLoaded);
  const text = isLinked ? '已连接' : '未连接';
  const stateIcon = isLinked
    ? require('@/assets/images/car/icon_connect_yes.png')
    : require('@/assets/images/car/icon_connect_no.png');
  // With `icon` the ground is the caller's, and none if he gives none. Without it the colour alone
  // differs, as the picture is then the same in both states.
  const backgroundColor = icon ? background : isLinked ? '#0dd074' : '#b4b5b4';

  return (
    <View style={styles.row} accessible accessibilityLabel={text}>
      <View style={[noloadText ? styles.pill : styles.sign, { backgroundColor }]}>
        <Image
          source={icon ? stateIcon : require('@/assets/images/car/icon_connect.png')}
          style={styles.picture}
        />
      </View>
      {!noloadText && <Text style={styles.text}>{text}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  pill: {
    paddingHorizontal: getScaleWidth(4),
    paddingVertical: getScaleWidth(2),
    borderRadius: getScaleWidth(14),
  },
  sign: { marginRight: getScaleWidth(7), borderRadius: getScaleWidth(4) },
  picture: { width: getScaleWidth(24), height: getScaleWidth(20) },
  text: { fontSize: getScaleWidth(14), color: colors.textFaint },
});
