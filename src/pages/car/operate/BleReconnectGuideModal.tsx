import { Image, StyleSheet, View } from 'react-native';
import { Overlay } from '@/components/dialogs/Overlay';
import { Button } from '@/components/forms/Button';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { openBluetoothSetting } from '@/core/systemSettings';
import { generateBluetoothName } from './bluetoothName';

interface BleReconnectGuideModalProps {
  visible: boolean;
  vin: string;
  onClose: () => void;
  onSkip: () => void;
}

/** The vehicle has forgotten the phone: what to delete in the phone's settings before they pair again. */
export function BleReconnectGuideModal({ visible, vin, onClose, onSkip }: BleReconnectGuideModalProps) {
  const openSettings = () => {
    onClose();
    openBluetoothSetting();
  };
  return (
    <Overlay
      name="车辆蓝牙配对失效提醒"
      visible={visible}
      animation="fade"
      maskClosable={false}
      onBack={() => {}}
      givesWay
    >
      <View style={styles.card}>
        <Text style={styles.title}>车辆蓝牙配对失效提醒</Text>
        <Text style={styles.text}>
          由于您长时间未使用此车辆蓝牙钥匙，为保证安全，车辆已取消配对。请您在手机系统蓝牙设置中清除配对关系后，再重新返回栎澄汽车APP连接车辆。
        </Text>
        <View style={styles.picture}>
          <Image
            source={require('@/assets/images/ble/bg_bluetooth.png')}
            style={styles.drawing}
            resizeMode="contain"
          />
          <Text style={styles.name}>{generateBluetoothName(vin)}</Text>
        </View>
        <View style={styles.buttons}>
          <Button text="暂不连接" light onPress={onSkip} style={styles.button} />
          <Button text="去设置" onPress={openSettings} style={styles.button} />
        </View>
      </View>
    </Overlay>
  );
}

const main = colors.text;

const styles = StyleSheet.create({
  card: {
    width: getScaleWidth(330),
    maxHeight: getScaleWidth(600),
    padding: getScaleWidth(20),
    alignItems: 'center',
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.white,
  },
  title: {
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(20),
    fontWeight: 'bold',
    textAlign: 'center',
    color: main,
  },
  text: {
    marginVertical: getScaleWidth(14),
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(22),
    color: main,
  },
  // Nine tenths of the card, past its padding: at this size the drawing's first row stands around the name.
  picture: { width: getScaleWidth(297), height: getScaleWidth(200) },
  drawing: { width: '100%', height: '100%' },
  name: {
    position: 'absolute',
    left: '25%',
    top: getScaleWidth(22),
    fontSize: getScaleWidth(14),
    fontWeight: '600',
    color: colors.blue,
  },
  buttons: { flexDirection: 'row', gap: getScaleWidth(18), marginTop: getScaleWidth(18) },
  button: { width: getScaleWidth(126), height: getScaleWidth(46), marginLeft: 0 },
});
