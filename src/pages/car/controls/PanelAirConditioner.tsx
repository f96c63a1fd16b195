import { useNavigation } from '@react-navigation/native';
import { ActivityIndicator, Image, StyleSheet, View } from 'react-native';
import { IconButton } from '@/components/forms/IconButton';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { AppNavigation } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { flexStyles } from '@/core/styles';
import { airNow, useAir } from '@/services/airNow';
import { isBluetoothConnected } from '@/services/ble/sendCommand';
import { airSwitch, temperature } from '@/services/commands/air';
import { DEFAULT_AIR_COUNT, DEFAULT_TEMP_MAX, DEFAULT_TEMP_MIN } from '@/store/models/airModel';
import { Card } from './Card';
import { useControl } from './useControl';

const whyNot = () => (airNow().airStatus === 'close' ? '请先打开空调' : undefined);

/** The cab's air conditioner: its switch and its set temperature; the card opens everything else about it. */
export function PanelAirConditioner() {
  const navigation = useNavigation<AppNavigation>();
  const { airStatus, airCount } = useAir();
  const power = useControl(airSwitch);
  const degrees = useControl(temperature, { refusal: whyNot });
  const isOn = airStatus === 'open';
  const stored = airCount || DEFAULT_AIR_COUNT;
  // The asked temperature shows at once; over Bluetooth the truck takes one step at a time and answers soon.
  const shown = (!isBluetoothConnected() && degrees.pending) || stored;
  const ground = isOn ? '#F5FAFF' : '#F6F6F6';

  const powerButton = (
    <IconButton
      label={isOn ? '关闭空调' : '打开空调'}
      size={getScaleWidth(30)}
      busy={power.busy}
      onPress={() => power.press(isOn ? 'close' : 'open')}
    >
      <View
        style={[flexStyles.__row_center_, styles.power, { backgroundColor: isOn ? colors.blue : '#F6F6F6' }]}
      >
        {power.busy ? (
          <View style={[flexStyles.__row_center_, styles.power, { backgroundColor: ground }]}>
            <ActivityIndicator size={getScaleWidth(22)} color={colors.text} />
          </View>
        ) : (
          <Image
            source={
              isOn
                ? require('@/assets/images/car/icon_air_power.png')
                : require('@/assets/images/car/icon_air_power_close.png')
            }
            style={styles.small}
          />
        )}
      </View>
    </IconButton>
  );

  return (
    <>
      <Card
        icon={require('@/assets/images/car/icon_air.png')}
        title="空调"
        height={getScaleWidth(170)}
        right={powerButton}
        onPress={() => navigation.navigate('AirConditioner')}
      >
        <Image source={require('@/assets/images/car/icon_air_c.png')} style={styles.picture} />
        <View style={[flexStyles.__row_between_center_, styles.row, { backgroundColor: ground }]}>
          <IconButton label="降低温度" size={getScaleWidth(40)} onPress={() => degrees.press(shown - 1)}>
            <Image
              source={require('@/assets/images/car/icon_jian.png')}
              style={[styles.small, stored <= DEFAULT_TEMP_MIN && styles.faint]}
            />
          </IconButton>
          <Text style={styles.temperature} numberOfLines={1} ellipsizeMode="clip">
            {shown.toFixed(1)}
          </Text>
          <IconButton label="升高温度" size={getScaleWidth(40)} onPress={() => degrees.press(shown + 1)}>
            <Image
              source={require('@/assets/images/car/icon_jia.png')}
              style={[styles.small, stored >= DEFAULT_TEMP_MAX && styles.faint]}
            />
          </IconButton>
        </View>
      </Card>
      {power.dialogs}
      {degrees.dialogs}
    </>
  );
}

const styles = StyleSheet.create({
  power: { width: getScaleWidth(30), height: getScaleWidth(30), borderRadius: getScaleWidth(15) },
  small: { width: getScaleWidth(16), height: getScaleWidth(16) },
  picture: { width: getScaleWidth(30), height: getScaleWidth(30), alignSelf: 'center' },
  row: { height: getScaleWidth(40), borderRadius: getScaleWidth(20) },
  temperature: {
    fontSize: getScaleWidth(24),
    fontFamily: 'D-DIN-PRO-Bold',
    color: colors.text,
  },
  faint: { opacity: 0.6 },
});
