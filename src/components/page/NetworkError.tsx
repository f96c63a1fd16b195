import { useLayoutEffect, useState } from 'react';
import {
  ActivityIndicator,
  Image,
  Pressable,
  StyleSheet,
  View,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { useTapShield } from '@/components/dialogs/TapShield';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { logError } from '@/core/log';
import { cloudReturns, useCloudReturn, type Loss } from '@/core/reachability';
import { getScaleWidth } from '@/core/scale';
import { flexStyles } from '@/core/styles';
import { toastInTheWay } from '@/core/toast';

interface NetworkErrorProps {
  /**
   * Tries again, on a press or when a lost cloud answers, and hears which it is; the button stays busy until it has
   * finished.
   */
  onLoad?: (isPressed: boolean) => unknown;
  style?: StyleProp<ViewStyle>;
}

const lossNow = (): Loss => ({ at: cloudReturns(), isNewest: () => true });

export function NetworkError({ onLoad, style }: NetworkErrorProps) {
  const [reloading, setReloading] = useState(false);
  // A failure is told before its page shows, or before the button can be pressed again.
  useLayoutEffect(() => {
    if (!reloading) toastInTheWay.emit();
  }, [reloading]);

  useTapShield();

  const [loss, setLoss] = useState(lossNow);

  const reload = async (isPressed: boolean) => {
    if (reloading) return;
    setReloading(true);
    setLoss(lossNow);
    try {
      await onLoad?.(isPressed);
    } catch (error) {
      logError('[NetworkError]', error);
    }
    setReloading(false);
  };
  useCloudReturn(loss, () => reload(false));

  return (
    <View style={[flexStyles.__column_center_, styles.page, style]}>
      <Image source={require('@/assets/images/networkError.png')} style={styles.picture} />
      <Text style={styles.tip}>抱歉页面加载失败了</Text>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="重新加载"
        aria-busy={reloading}
        aria-disabled={reloading}
        onPress={() => reload(true)}
        style={({ pressed }) => [
          flexStyles.__row_center_,
          styles.button,
          reloading && styles.reloading,
          pressed && !reloading && styles.pressed,
        ]}
      >
        {reloading && <ActivityIndicator color={colors.white} style={styles.spinner} />}
        <Text style={styles.buttonText}>重新加载</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { width: '100%', height: '100%' },
  picture: { width: getScaleWidth(241), height: getScaleWidth(185) },
  tip: {
    marginVertical: getScaleWidth(12),
    fontSize: getScaleWidth(13),
    fontWeight: '400',
    color: 'rgba(137, 137, 137, 1)',
  },
  button: {
    width: getScaleWidth(200),
    height: getScaleWidth(52),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.dark,
  },
  reloading: { backgroundColor: '#18181666' },
  pressed: { opacity: 0.8 },
  spinner: { marginRight: getScaleWidth(8) },
  buttonText: { fontSize: getScaleWidth(16), fontWeight: 'bold', color: colors.white },
});
