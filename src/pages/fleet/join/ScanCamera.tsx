import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useState } from 'react';
import { Animated, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '@/components/forms/Button';
import { Text } from '@/components/Text';
import { useRounds } from '@/components/useRounds';
import { colors } from '@/core/colors';
import { logError } from '@/core/log';
import { getScaleWidth } from '@/core/scale';
import { openSetting } from '@/core/systemSettings';
import { appShell } from '@/platform/appShell';
import { codeReader } from '@/platform/codeReader';
import { permissions } from '@/platform/permissions';

const REASON = {
  title: '相机权限',
  message: '需要使用相机进行扫码',
  buttonPositive: '确定',
  buttonNegative: '取消',
};

/** Asks for the camera at every opening that lacks it: a right given for one time is gone the next. */
function useCameraRight() {
  const [isAllowed, setAllowed] = useState<boolean>();
  useEffect(() => {
    const take = (answer?: string) => setAllowed(answer === 'granted');
    const fail = (error: unknown) => {
      logError('[扫一扫]', error);
      take();
    };
    permissions.request(['camera'], REASON).then(({ camera }) => take(camera), fail);
    // Back from the phone's settings.
    return appShell.onAppState((state) => {
      if (state === 'active') permissions.check('camera').then(take, fail);
    });
  }, []);
  return isAllowed;
}

/** What the camera sees, or the way to let it. */
export function ScanCamera({ onCode }: { onCode: (text: string) => void }) {
  const isAllowed = useCameraRight();
  if (isAllowed === undefined) return null;
  if (!isAllowed) {
    return (
      <View style={styles.refused}>
        <Text style={styles.text}>获取相机权限失败，请到设置中开启相机权限！</Text>
        <Button text="去设置" onPress={openSetting} style={styles.button} />
      </View>
    );
  }
  return (
    <>
      <codeReader.Camera onCode={onCode} />
      <ScanLine />
    </>
  );
}

/** Says that the camera is looking. */
function ScanLine() {
  const { height } = useWindowDimensions();
  const { top } = useSafeAreaInsets();
  const place = useRounds(2000);
  const translateY = place.interpolate({ inputRange: [0, 1], outputRange: [top + 50, height * 0.7] });
  return (
    <Animated.View style={[styles.line, { transform: [{ translateY }] }]} pointerEvents="none">
      <LinearGradient colors={['rgba(0,255,170,0)', '#00FFAA88']} style={styles.glow} />
      <View style={styles.beam} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  refused: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: getScaleWidth(20),
    padding: getScaleWidth(24),
  },
  text: {
    fontSize: getScaleWidth(15),
    lineHeight: getScaleWidth(24),
    textAlign: 'center',
    color: colors.white,
  },
  button: { width: getScaleWidth(140), marginLeft: 0, backgroundColor: colors.blue },
  line: { position: 'absolute', top: 0, left: 0, right: 0, alignItems: 'center' },
  glow: { width: '100%', height: getScaleWidth(28) },
  beam: { width: '80%', height: 3, borderRadius: 2, backgroundColor: '#00FFAA' },
});
