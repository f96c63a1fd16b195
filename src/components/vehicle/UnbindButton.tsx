/*
 * Shows a button that asks for confirmation and then unbinds a vehicle. A press only opens the
 * question; confirming it calls `unbind` from `useUnbinding` with the vehicle and a callback that
 * leaves the vehicle's screen. Meanwhile `busy` from the same hook puts the button in its loading
 * state.
 */
import { useState } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { DeauthorizeModal } from '@/components/dialogs/DeauthorizeModal';
import { Button } from '@/components/forms/Button';
import { colors } from '@/core/colors';
import { DRIVER } from '@/core/flags';
import { leaveScreen, type Leaving } from '@/core/navigation';
import { useModel } from '@/store/createModel';
import { mineModel } from '@/store/models/mineModel';
import { useUnbinding } from './useUnbinding';

interface UnbindButtonProps {
  /** Of the vehicle's screen, which closes with it. */
  navigation: Leaving;
  vin: string;
  plateNumber?: string;
  style?: StyleProp<ViewStyle>;
}

/** Takes a vehicle from a driver's own, once he has confirmed it. */
export function UnbindButton({ navigation, vin, plateNumber, style }: UnbindButtonProps) {
  const isDriver = useModel(mineModel, ({ userInfo }) => userInfo.appIdentity === DRIVER);
  const [isAsking, setAsking] = useState(false);
  const { busy, unbind } = useUnbinding();
  // Stands after the hooks, which must run at each drawing whatever the role. Without a VIN there
  // is no vehicle to name to `unbind`, so an empty one hides the button as well.
  if (!isDriver || !vin) return null;
  return (
    <>
      <Button
        text="解绑车辆"
        loading={busy}
        onPress={() => setAsking(true)}
        style={[styles.button, style]}
        textStyle={styles.text}
      />
      <DeauthorizeModal
        visible={isAsking}
        question="确定解除当前车辆绑定"
        onModalClose={() => setAsking(false)}
        onConfirm={() => void unbind({ vin, plateNumber }, () => leaveScreen(navigation))}
      />
    </>
  );
}

const styles = StyleSheet.create({
  button: { borderWidth: 1, borderColor: colors.text, backgroundColor: colors.clear },
  text: { color: colors.text },
});
