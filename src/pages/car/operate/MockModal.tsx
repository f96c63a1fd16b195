/*
 * Shows the notice that the page is a virtual trial, with a tick box against further reminders and
 * a button to acknowledge it. Both answers are written to DataStorage as strings under the vehicle
 * keys; this component writes them and does not read them back. Whether the notice opens is up to
 * the parent, through the open prop.
 */
import { useState } from 'react';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { Overlay } from '@/components/dialogs/Overlay';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { DataStorage, DataStorageKeys } from '@/core/storage';
import { flexStyles } from '@/core/styles';

interface MockModalProps {
  open: boolean;
  onClose: () => void;
}

const { NO_TIP_MOCK, NO_TIP_MOCK_TIME } = DataStorageKeys.VEHICLE;

/** Tells a user without a vehicle that the page only shows what controlling one is like. */
export function MockModal({ open, onClose }: MockModalProps) {
  // Starts unticked on each mount, whatever was stored earlier, and outlives a close as long as
  // the component stays mounted.
  const [isSilenced, setSilenced] = useState(false);

  // Stores 'true' or 'false' first and moves the tick afterwards, so a tick that has changed is
  // one that was saved. If saving fails, the box keeps its former look.
  const toggle = async () => {
    await DataStorage.save(NO_TIP_MOCK, String(!isSilenced));
    setSilenced(!isSilenced);
  };
  // Records the moment in milliseconds since the epoch, then closes. Dismissing through the
  // overlay calls onClose directly and records no time, so the two ways out leave different traces
  // in storage.
  const acknowledge = async () => {
    await DataStorage.save(NO_TIP_MOCK_TIME, String(Date.now()));
    onClose();
  };

  return (
    <Overlay name="虚拟控车体验" visible={open} onClose={onClose} maskColor="#0006">
      <View style={styles.panel}>
        <Text style={styles.text}>
          当前页面为车辆的虚拟控车体验功能，如您已购买并且需要绑定车辆，请联系销售经理
        </Text>
        <Pressable
          accessibilityRole="checkbox"
          aria-checked={isSilenced}
          onPress={toggle}
          hitSlop={getScaleWidth(12)}
          style={[flexStyles.__row_v_center_, styles.silence]}
        >
          {isSilenced ? (
            <Image source={require('@/assets/images/carScreen/minevehicle_select.png')} style={styles.box} />
          ) : (
            <View style={[styles.box, styles.empty]} />
          )}
          <Text style={styles.label}>不再提醒</Text>
        </Pressable>
        <Pressable accessibilityRole="button" onPress={acknowledge} style={styles.button}>
          <Text style={styles.buttonText}>知道了</Text>
        </Pressable>
      </View>
    </Overlay>
  );
}

const main = colors.text;
const blue = colors.blue;

const styles = StyleSheet.create({
  panel: {
    width: getScaleWidth(295),
    paddingHorizontal: getScaleWidth(20),
    paddingTop: getScaleWidth(20),
    borderRadius: getScaleWidth(11),
    backgroundColor: colors.white,
  },
  text: { fontSize: getScaleWidth(14), lineHeight: getScaleWidth(25), color: main },
  silence: { alignSelf: 'flex-start', gap: getScaleWidth(6), marginTop: getScaleWidth(14) },
  box: { width: getScaleWidth(16), height: getScaleWidth(16), borderRadius: getScaleWidth(8) },
  empty: { borderWidth: 1, borderColor: blue },
  label: { fontSize: getScaleWidth(12), lineHeight: getScaleWidth(16), color: main },
  button: { paddingVertical: getScaleWidth(16), alignItems: 'center' },
  buttonText: { fontSize: getScaleWidth(16), lineHeight: getScaleWidth(22), color: blue },
});
