/*
 * Draws a two-part switch between 4G and Bluetooth and holds the dialogs that a press may lead to.
 * A press goes to the handlers of useConnectMode, which change the mode or name a dialog in
 * mode.dialog. The lit segment and the sliding ground follow connectMode in the key store instead,
 * so a press that stops at a dialog leaves the old choice lit. The reconnect guide stands outside
 * that flow and opens by a flag in the store.
 */
import { useEffect, useState } from 'react';
import { Animated, Image, Pressable, StyleSheet, View } from 'react-native';
import { DialogModal } from '@/components/dialogs/DialogModal';
import { PairingCodeModal } from '@/components/dialogs/PairingCodeModal';
import { useNativeDriver } from '@/components/motion';
import { colors } from '@/core/colors';
import { isAndroid } from '@/core/phone';
import { getScaleWidth } from '@/core/scale';
import { openBluetoothSetting } from '@/core/systemSettings';
import { useModel } from '@/store/createModel';
import { digitalKeyModel, type ConnectMode } from '@/store/models/digitalKeyModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { BleReconnectGuideModal } from './BleReconnectGuideModal';
import { BluetoothExplanation } from './BluetoothExplanation';
import { useConnectMode } from './useConnectMode';

/**
 * The keys are the values of ConnectMode, so a segment finds its label and pictures by the mode it
 * stands for.
 */
const segments = {
  '4g': {
    label: '4G控车',
    chosen: require('@/assets/images/car/icon_4g_select.png'),
    plain: require('@/assets/images/car/icon_4g_unselect.png'),
  },
  ble: {
    label: '蓝牙控车',
    chosen: require('@/assets/images/car/icon_ble_select.png'),
    plain: require('@/assets/images/car/icon_ble_unselect.png'),
  },
};

/** Chooses the road of the vehicle's commands: through the cloud or over Bluetooth. */
export function VehicleConnectGroup() {
  const connectMode = useModel(digitalKeyModel, (state) => state.connectMode);
  const mode = useConnectMode();

  const segment = (value: ConnectMode, onPress: () => void) => {
    const { label, chosen, plain } = segments[value];
    const isChosen = value === connectMode;
    return (
      <Pressable
        accessibilityRole="radio"
        accessibilityLabel={label}
        aria-checked={isChosen}
        onPress={onPress}
        style={styles.segment}
      >
        <Image source={isChosen ? chosen : plain} style={styles.picture} />
      </Pressable>
    );
  };

  // The first three dialogs compare the same mode.dialog with different names, so no two of them
  // are visible together. The ground comes before the segments and is therefore painted beneath
  // their pictures.
  return (
    <View style={styles.area} accessibilityRole="radiogroup">
      <View style={styles.pill}>
        <Thumb isRight={connectMode === 'ble'} />
      </View>
      {segment('4g', mode.handle4GPress)}
      {segment('ble', mode.handleBlePress)}

      <BluetoothExplanation
        visible={mode.dialog === 'explanation'}
        onModalClose={mode.closeDialog}
        onConfirm={mode.confirmExplanation}
      />
      <DialogModal
        visible={mode.dialog === 'bluetoothOff'}
        configIos
        title="蓝牙未开启"
        content={isAndroid ? '请先开启手机蓝牙，才能连接车辆。' : '请前往系统设置开启蓝牙后再连接车辆。'}
        onModalClose={mode.closeDialog}
        onConfirm={openBluetoothSetting}
      />
      <PairingCodeModal
        visible={mode.dialog === 'pairingCode'}
        pairingCode={mode.pairingCode}
        onClose={mode.closeDialog}
        onConfirm={mode.confirmPairingCode}
      />
      <ReconnectGuide />
    </View>
  );
}

/** The white ground of the chosen segment slides to where the choice goes. */
function Thumb({ isRight }: { isRight: boolean }) {
  // The initializer runs once and starts at the current choice, so the ground does not slide in
  // when the switch first appears.
  const [place] = useState(() => new Animated.Value(isRight ? 1 : 0));
  useEffect(() => {
    const move = Animated.spring(place, {
      toValue: isRight ? 1 : 0,
      speed: 24,
      bounciness: 4,
      useNativeDriver,
    });
    move.start();
    // Stops the running spring before the next one begins; a quick change of mind then turns the
    // ground round from where it is.
    return () => move.stop();
  }, [place, isRight]);
  // 32 is what the pill leaves over: 70 wide, less the ground's 34 and a margin of 2 on either
  // side.
  const translateX = place.interpolate({ inputRange: [0, 1], outputRange: [0, getScaleWidth(32)] });
  return <Animated.View style={[styles.thumb, { transform: [{ translateX }] }]} />;
}

/**
 * Reads its flag and VINs from the stores itself, so their changes do not redraw the whole switch.
 * Closing the guide keeps the chosen mode, while skipping it also puts the mode back to 4G. The
 * guide is given the VIN kept in the key store, or the current vehicle's if there is none.
 */
function ReconnectGuide() {
  const isShown = useModel(digitalKeyModel, (state) => state.showBleReconnectGuide);
  const pairedVin = useModel(digitalKeyModel, (state) => state.currentVehicleVin);
  const currentVin = useModel(vehicleModel, ({ currentCar }) => currentCar?.vin);
  const hide = () => digitalKeyModel.updateBleReconnectGuide(false);
  const skip = () => digitalKeyModel.changeState({ showBleReconnectGuide: false, connectMode: '4g' });
  return (
    <BleReconnectGuideModal
      visible={isShown}
      vin={pairedVin || currentVin || ''}
      onClose={hide}
      onSkip={skip}
    />
  );
}

/** A thumb needs more height than the pill has. */
const TOUCH_HEIGHT = 44;
const PILL_HEIGHT = getScaleWidth(26);
/**
 * What the touch area adds above and below the pill. With a pill 26 high it is (44 - 26) / 2 = 9:
 * the area becomes 44 high, and its negative margin of 9 takes the extra back, so the surrounding
 * row still counts 26. A pill of 44 or more gets no addition, and Math.max keeps the value from
 * going negative.
 */
const OVERLAP = Math.max((TOUCH_HEIGHT - PILL_HEIGHT) / 2, 0);

const styles = StyleSheet.create({
  area: {
    flexDirection: 'row',
    width: getScaleWidth(70),
    height: PILL_HEIGHT + OVERLAP * 2,
    marginVertical: -OVERLAP,
  },
  pill: {
    position: 'absolute',
    top: OVERLAP,
    width: getScaleWidth(70),
    height: PILL_HEIGHT,
    borderRadius: getScaleWidth(13),
    backgroundColor: '#E2E3E7',
  },
  thumb: {
    position: 'absolute',
    top: getScaleWidth(2),
    left: getScaleWidth(2),
    width: getScaleWidth(34),
    height: getScaleWidth(22),
    borderRadius: getScaleWidth(11),
    backgroundColor: colors.white,
    boxShadow: '0 1px 3px rgba(5, 22, 31, 0.12)',
  },
  segment: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  picture: { width: getScaleWidth(16), height: getScaleWidth(16) },
});
