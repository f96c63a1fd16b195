import { useImperativeHandle, useState, type Ref } from 'react';
import { Image, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { isAndroid } from '@/core/phone';
import { getScaleWidth } from '@/core/scale';
import { Overlay } from './Overlay';

export interface DownloadTipHandle {
  setPercent(percent: number | string): void;
  /** Whether a download runs: its progress fills the button. */
  setShowPercentVisible(downloading: boolean): void;
}

interface DownloadTipModalProps {
  ref?: Ref<DownloadTipHandle>;
  visible: boolean;
  downloadData?: { version?: string; forcedUpdate?: boolean; updateDescription?: string } | null;
  onModalDownload?: () => void;
  onModalPass?: () => void;
  onBackButtonPress?: () => void;
}

/** Offers a newer version of the app. */
export function DownloadTipModal({
  ref,
  visible,
  downloadData,
  onModalDownload,
  onModalPass,
  onBackButtonPress,
}: DownloadTipModalProps) {
  const [percent, setPercent] = useState('0');
  const [downloading, setDownloading] = useState(false);
  const { version, forcedUpdate, updateDescription } = downloadData ?? {};
  const downloadText = downloading ? `正在下载：${percent}%` : '立即下载';

  useImperativeHandle(
    ref,
    () => ({
      setPercent: (value) => setPercent(String(value)),
      setShowPercentVisible: setDownloading,
    }),
    [],
  );

  const download = () => {
    if (isAndroid && downloading) return;
    onModalDownload?.();
    if (isAndroid) setDownloading(true);
  };

  return (
    <Overlay
      name="发现新版本"
      visible={visible}
      animation="zoom"
      maskClosable={false}
      onBack={forcedUpdate ? () => {} : onBackButtonPress}
    >
      <View style={styles.card}>
        <Image
          source={require('@/assets/images/home/bg_update.png')}
          style={styles.picture}
          resizeMode="contain"
        />
        <Text style={styles.title}>发现新版本</Text>
        <Text style={styles.version}>{version || 'v0.0.1'}</Text>
        {forcedUpdate && <Text style={styles.forced}>本次更新涉及重要内容，需更新后使用</Text>}
        {!!updateDescription && <Text style={styles.heading}>更新内容</Text>}
        <ScrollView style={styles.notes}>
          <Text style={styles.note}>{updateDescription}</Text>
        </ScrollView>
        <View style={styles.buttons}>
          {!forcedUpdate && (
            <Pressable
              accessibilityRole="button"
              onPress={onModalPass}
              style={({ pressed }) => [styles.button, styles.cancel, pressed && styles.pressed]}
            >
              <Text style={styles.cancelText}>{downloading ? '后台下载' : '取消更新'}</Text>
            </Pressable>
          )}
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={downloadText}
            aria-busy={downloading}
            onPress={download}
            style={({ pressed }) => [
              styles.button,
              downloading ? styles.rest : styles.download,
              pressed && !downloading && styles.pressed,
            ]}
          >
            {downloading && <View style={[styles.done, { width: `${Number(percent) || 0}%` }]} />}
            <Text style={styles.downloadText}>{downloadText}</Text>
          </Pressable>
        </View>
      </View>
    </Overlay>
  );
}

const MAIN = colors.text;
const PICTURE_HEIGHT = getScaleWidth(150);
const OVERLAP = getScaleWidth(70);

const styles = StyleSheet.create({
  card: {
    width: getScaleWidth(300),
    marginTop: OVERLAP,
    paddingHorizontal: getScaleWidth(20),
    paddingTop: PICTURE_HEIGHT - OVERLAP,
    paddingBottom: getScaleWidth(20),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  picture: {
    position: 'absolute',
    top: -OVERLAP,
    alignSelf: 'center',
    width: getScaleWidth(300),
    height: PICTURE_HEIGHT,
  },
  title: {
    marginTop: getScaleWidth(12),
    fontSize: getScaleWidth(18),
    fontWeight: 'bold',
    textAlign: 'center',
    color: MAIN,
  },
  version: {
    marginTop: getScaleWidth(4),
    fontSize: getScaleWidth(14),
    textAlign: 'center',
    color: colors.blue,
  },
  forced: {
    marginTop: getScaleWidth(10),
    fontSize: getScaleWidth(13),
    textAlign: 'center',
    color: colors.red,
  },
  heading: { marginTop: getScaleWidth(16), fontSize: getScaleWidth(14), fontWeight: 'bold', color: MAIN },
  notes: { flexGrow: 0, maxHeight: getScaleWidth(200), marginTop: getScaleWidth(8) },
  note: {
    fontSize: getScaleWidth(13),
    lineHeight: getScaleWidth(21),
    color: colors.textMuted,
  },
  buttons: { flexDirection: 'row', gap: getScaleWidth(12), marginTop: getScaleWidth(20) },
  button: {
    flex: 1,
    height: getScaleWidth(46),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(8),
    overflow: 'hidden',
  },
  pressed: { opacity: 0.8 },
  cancel: { backgroundColor: colors.stripe },
  cancelText: { fontSize: getScaleWidth(15), color: '#252846' },
  download: { backgroundColor: colors.blue },
  rest: { backgroundColor: '#7C9FF0' },
  done: { position: 'absolute', left: 0, top: 0, bottom: 0, backgroundColor: colors.blue },
  downloadText: { fontSize: getScaleWidth(15), fontWeight: '500', color: colors.white },
});
