import IconDeviceMobile from '@tabler/icons-react-native/IconDeviceMobile';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { device } from '@/platform/device';
import type { DigitalKeyDevice } from '@/store/models/bleKeyModel';
import type { KeyStep } from './ownKeyStatus';

interface KeyStateProps {
  step: KeyStep;
  /** Nobody could say what the key's state is. */
  hasFailed: boolean;
  isBusy: boolean;
  /** Brings the key onto this phone. */
  onTake: () => void;
  devices: DigitalKeyDevice[];
}

const names = { activate: '激活', download: '下载' };

/** What can be done with the key now, or the phones that hold it. */
export function KeyState({ step, hasFailed, isBusy, onTake, devices }: KeyStateProps) {
  if (step === 'none') return <Text style={styles.none}>暂无数字钥匙</Text>;
  if (step === 'unknown') {
    if (hasFailed) return <Text style={styles.none}>未能读取钥匙状态，请下拉刷新</Text>;
    return (
      <ActivityIndicator color={colors.blue} accessibilityLabel="正在读取钥匙状态" style={styles.loading} />
    );
  }
  if (step === 'use') {
    return (
      <View style={styles.phones}>
        <Phone brand={device.brand} model={device.model} isThis />
        {devices.map(({ deviceId, mobileBrand, mobileModel }, index) => (
          <Phone key={deviceId + index} brand={mobileBrand} model={mobileModel} />
        ))}
      </View>
    );
  }
  const text = isBusy ? `${names[step]}中...` : names[step];
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={text}
      aria-busy={isBusy}
      aria-disabled={isBusy}
      disabled={isBusy}
      onPress={onTake}
      style={({ pressed }) => [styles.button, (pressed || isBusy) && styles.dimmed]}
    >
      {isBusy && <ActivityIndicator size={getScaleWidth(16)} color={colors.white} />}
      <Text style={styles.buttonText}>{text}</Text>
    </Pressable>
  );
}

const Phone = ({ brand, model, isThis }: { brand: string; model: string; isThis?: boolean }) => (
  <View style={styles.phone}>
    <IconDeviceMobile size={getScaleWidth(24)} strokeWidth={1.5} color={colors.blue} />
    <View style={styles.texts}>
      <Text style={styles.name} numberOfLines={1}>
        {`${brand} ${model}`.trim() || '当前设备'}
      </Text>
      {isThis && <Text style={styles.hint}>当前设备</Text>}
    </View>
  </View>
);

const styles = StyleSheet.create({
  none: {
    paddingVertical: getScaleWidth(20),
    textAlign: 'center',
    fontSize: getScaleWidth(14),
    color: colors.textFaint,
  },
  loading: { height: getScaleWidth(60) },
  button: {
    width: '50%',
    height: getScaleWidth(44),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    alignSelf: 'center',
    gap: getScaleWidth(8),
    marginVertical: getScaleWidth(10),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.text,
  },
  dimmed: { opacity: 0.7 },
  buttonText: { fontSize: getScaleWidth(16), color: colors.white },
  phones: { gap: getScaleWidth(10) },
  phone: {
    minHeight: getScaleWidth(60),
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(12),
    paddingHorizontal: getScaleWidth(14),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  texts: { flex: 1, gap: getScaleWidth(2) },
  name: { fontSize: getScaleWidth(14), fontWeight: '500', color: colors.text },
  hint: { fontSize: getScaleWidth(12), color: colors.textFaint },
});
