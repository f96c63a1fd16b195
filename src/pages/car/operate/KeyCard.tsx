/*
 * Shows a card that lets the user activate or download the current vehicle's digital key. The key
 * status picks an entry from a table of offers, and the vehicle model supplies the VIN and plate;
 * without an offer or a VIN nothing is drawn. A press runs the offer through useAction, whose busy
 * flag locks the button and swaps its text. A false answer is turned into a thrown Refusal, while
 * a success is announced if the same vehicle is still the commanded one.
 */
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { useRowsInPlace } from '@/components/lists/useRowsInPlace';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { logInfo } from '@/core/log';
import { Refusal } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { colorStyles } from '@/core/styles';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { activateDigitalKey, downloadDigitalKey } from '@/digitalKey';
import { commandedVin } from '@/services/commandedVehicle';
import { useModel } from '@/store/createModel';
import { digitalKeyModel, DigitalKeyStatus, type KeyStatus } from '@/store/models/digitalKeyModel';
import { vehicleModel } from '@/store/models/vehicleModel';

interface Offer {
  name: string;
  running: string;
  /**
   * Resolves to false when the key could not be had; the card turns that into a failure message.
   */
  take: (vin: string) => Promise<boolean>;
}

/**
 * A status without an entry here yields no offer and therefore no card, so a new status stays
 * hidden until it is added.
 */
const offers: Partial<Record<KeyStatus, Offer>> = {
  [DigitalKeyStatus.CAN_ACTIVATE]: { name: '激活', running: '激活', take: activateDigitalKey },
  [DigitalKeyStatus.CAN_DOWNLOAD]: { name: '下载', running: '下载中...', take: downloadDigitalKey },
};

/** Offers the current vehicle's key while the phone has yet to get it. */
export function KeyCard() {
  const status = useModel(digitalKeyModel, ({ digitalKeyStatus }) => digitalKeyStatus);
  const vin = useModel(vehicleModel, ({ currentCar }) => currentCar?.vin);
  const plate = useModel(vehicleModel, ({ currentCar }) => currentCar?.plateNumber);
  const offer = offers[status];
  const isShown = !!offer && !!vin;
  // As it comes and goes the controls below it move, perhaps under a finger on its way to one of them.
  useRowsInPlace([isShown], { keyOf: String });
  // The key changes with the vehicle and with the offer, so going from V1 to V2, or from 激活 to 下载,
  // mounts a new OfferCard and no hook state is carried over. An empty plate falls back to the
  // VIN.
  return isShown ? <OfferCard key={vin + offer.name} offer={offer} vin={vin} plate={plate || vin} /> : null;
}

function OfferCard({ offer, vin, plate }: { offer: Offer; vin: string; plate: string }) {
  const { busy, run } = useAction();

  // The closure keeps the VIN it was drawn with, so a vehicle switch during the wait does not
  // redirect the request.
  const take = () =>
    run(
      async () => {
        // Throwing skips the log and the success toast; for a failed download the message reads
        // 数字钥匙下载失败.
        if (!(await offer.take(vin))) throw new Refusal(`数字钥匙${offer.name}失败`);
        logInfo('[VehicleOperate] 下载/激活成功，配对码将在连接之前显示');
        // A key that is there has taken this card away. That Bluetooth is off may follow at once, and stands under it.
        if (commandedVin() === vin) showToast(`数字钥匙${offer.name}成功`, { isFirm: true });
      },
      { change: `${offer.name}${plate}的数字钥匙` },
    );

  // Activation has the same text idle and running, so there the spinner and the dimming are what
  // show progress.
  const text = busy ? offer.running : offer.name;
  return (
    <View style={styles.card}>
      <View style={styles.texts}>
        <Text style={styles.title}>蓝牙钥匙</Text>
        <Text style={styles.text}>更便捷、智能、安全的用车体验</Text>
      </View>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={text}
        aria-busy={busy}
        aria-disabled={busy}
        disabled={busy}
        onPress={take}
        style={({ pressed }) => [styles.button, (pressed || busy) && styles.dimmed]}
      >
        {busy && <ActivityIndicator size={getScaleWidth(14)} color={colors.white} />}
        <Text style={styles.buttonText}>{text}</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    alignSelf: 'stretch',
    marginTop: getScaleWidth(16),
    marginHorizontal: getScaleWidth(14),
    paddingHorizontal: getScaleWidth(14),
    paddingVertical: getScaleWidth(10),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.white,
    boxShadow: '0 4px 16px rgba(27, 61, 110, 0.05)',
  },
  texts: { flexShrink: 1, gap: getScaleWidth(2) },
  title: {
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(20),
    color: colors.text,
  },
  text: {
    fontSize: getScaleWidth(12),
    lineHeight: getScaleWidth(17),
    color: colorStyles.__color_auxiliary_7c_.color,
  },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: getScaleWidth(6),
    minWidth: getScaleWidth(68),
    minHeight: 44,
    paddingHorizontal: getScaleWidth(14),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.dark,
  },
  dimmed: { opacity: 0.7 },
  buttonText: { fontSize: getScaleWidth(14), lineHeight: getScaleWidth(20), color: colors.white },
});
