/*
 * Shows the camera with controls laid over it and sends the first code it gets to BusinessJoin.
 * Text comes in two ways: ScanCamera reports it straight to take, or pick decodes a picture from
 * the album and then calls take. Both ways share the isTaken flag, so whichever is first navigates
 * and the other is dropped. A picture without a readable code leaves the screen open for another
 * try.
 */
import IconPhoto from '@tabler/icons-react-native/IconPhoto';
import { useRef } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { IconButton } from '@/components/forms/IconButton';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { camera } from '@/platform/camera';
import { codeReader } from '@/platform/codeReader';
import { ScanCamera } from './join/ScanCamera';

/** Reads a code and hands its text to the join screen. */
export default function ScreenScan({ navigation }: ScreenProps<'ScreenScan'>) {
  // A ref and not state, because a second code can arrive before a new render and must already see
  // the change. It is not set back, so one mounted screen hands over one code.
  const isTaken = useRef(false);
  const { run } = useAction();
  const { top, bottom } = useSafeAreaInsets();

  const take = (text: string) => {
    // Without this check a code reported twice, or a picture decoded just after the camera found
    // something, would navigate a second time.
    if (isTaken.current) return;
    isTaken.current = true;
    // Back to the open join screen, or on to a new one.
    navigation.popTo('BusinessJoin', { data: text });
  };

  // Runs within useAction, so what is thrown inside goes to run together with the failed text
  // given below.
  const pick = () =>
    run(
      async () => {
        const answer = await camera.pickPicture();
        // This answer ends the action without a message from here; the camera view stays as it
        // was.
        if ('failure' in answer) return;
        // Thrown on purpose, so that an error of the picker takes the same path as an error of
        // decode.
        if ('error' in answer) throw answer.error;
        const text = await codeReader.decode(answer.picture.path);
        // Decoding can end without an error and still give no text. That case gets its own toast
        // and leaves isTaken untouched, so the user can pick again or use the camera.
        if (text) take(text);
        else showToast('未识别到二维码，请重试');
      },
      { asks: true, failed: '未识别到二维码' },
    );

  return (
    <View style={styles.page}>
      <ScanCamera onCode={take} />
      <IconButton
        label="返回"
        size={getScaleWidth(28)}
        onPress={() => navigation.goBack()}
        style={[styles.back, { top: top + getScaleWidth(14) }]}
      >
        <View style={styles.backGround}>
          <Image source={require('@/assets/images/back.png')} style={styles.arrow} resizeMode="contain" />
        </View>
      </IconButton>
      <View style={styles.foot}>
        <Text style={styles.caption}>扫二维码/条码/小程序码</Text>
        <View style={styles.album}>
          <IconButton label="从相册选择" size={getScaleWidth(40)} onPress={pick}>
            <View style={styles.albumGround}>
              <IconPhoto size={getScaleWidth(22)} strokeWidth={1.5} color={colors.white} />
            </View>
          </IconButton>
          <Text style={styles.caption}>相册</Text>
        </View>
        <View style={[styles.bar, { height: getScaleWidth(61) + bottom, paddingBottom: bottom }]}>
          <Text style={styles.title}>扫一扫</Text>
          <View style={styles.dot} />
        </View>
      </View>
    </View>
  );
}

/**
 * The back button and the foot are positioned absolutely, so they lie over the camera instead of
 * taking room from it. The safe area insets are added in the markup, as they are known only at
 * render time.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#1B1D21' },
  back: { position: 'absolute', left: getScaleWidth(16) },
  backGround: {
    width: getScaleWidth(28),
    height: getScaleWidth(28),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(14),
    backgroundColor: colors.white,
  },
  arrow: { width: getScaleWidth(8), height: getScaleWidth(12) },
  foot: { position: 'absolute', left: 0, right: 0, bottom: 0 },
  caption: { fontSize: getScaleWidth(12), textAlign: 'center', color: colors.white },
  album: {
    alignSelf: 'flex-end',
    alignItems: 'center',
    gap: getScaleWidth(4),
    margin: getScaleWidth(20),
  },
  albumGround: {
    width: getScaleWidth(40),
    height: getScaleWidth(40),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(20),
    backgroundColor: '#666665',
  },
  bar: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: getScaleWidth(6),
    backgroundColor: colors.black,
  },
  title: { fontSize: getScaleWidth(14), color: colors.white },
  dot: {
    width: getScaleWidth(4),
    height: getScaleWidth(4),
    borderRadius: getScaleWidth(2),
    backgroundColor: colors.white,
  },
});
