import { useImperativeHandle, useState, type Ref } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { DialogModal } from '@/components/dialogs/DialogModal';
import { Overlay } from '@/components/dialogs/Overlay';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { logError } from '@/core/log';
import { judgeAndroidCamera, judgeAndroidStorage } from '@/core/permissions';
import { isAndroid } from '@/core/phone';
import { getScaleWidth } from '@/core/scale';
import { DataStorage } from '@/core/storage';
import { showToast } from '@/core/toast';
import { camera } from '@/platform/camera';
import type { Picture, PictureAnswer, PictureOptions } from '@/platform/camera/types';

export interface CameraModalHandle {
  show(): Promise<void>;
}

/** The picture for an immediate preview. */
export interface PickedPhoto {
  /** A data URI. */
  file: string;
  url: '';
  /** Base64 text. */
  data: string;
}

interface CameraModalProps {
  sharedRef?: Ref<CameraModalHandle>;
  /** Where the phone remembers that the notice has been accepted. */
  tipModelKey: string;
  tipTitle?: string;
  tipContent?: string;
  cameraText: string;
  albumText: string;
  /** In place of the common text for an album that the user doesn't open to the app. */
  albumRefused?: string;
  cropping?: PictureOptions['cropping'];
  selectConfig?: PictureOptions;
  onBeforeUpload?: () => void;
  /** `image.path` is the local file to upload. Its work is not waited for. */
  onUploadSuccess?: (photo: PickedPhoto, image: Picture) => void;
  /** Hears every failure of a pick, with a message for the user; a `CancelledPick` is his own doing. */
  onUploadError?: (error: Error) => void;
}

/** The user has left the camera or the album without a picture. */
export class CancelledPick extends Error {}

const LARGEST_BYTES = 10485760;

const sources = {
  camera: {
    pick: camera.takePicture,
    isAllowed: judgeAndroidCamera,
    refused: '获取相机权限失败，请到设置中开启相机权限！',
    cancelled: '已取消拍摄图片',
  },
  album: {
    pick: camera.pickPicture,
    isAllowed: judgeAndroidStorage,
    refused: '获取相册权限失败，请到设置中开启相册权限！',
    cancelled: '已取消选择图片',
  },
};
type Source = Record<'refused' | 'cancelled', string> & (typeof sources)[keyof typeof sources];

function pictureOf(answer: PictureAnswer, source: Source) {
  if ('error' in answer) throw answer.error;
  if ('failure' in answer)
    throw answer.failure === 'cancelled' ? new CancelledPick(source.cancelled) : new Error(source.refused);
  if (answer.picture.size > LARGEST_BYTES) throw new Error('图片大小不能超过10MB');
  return answer.picture;
}

/** Gets one picture, new or from the album. It uploads nothing itself. */
export function CameraModal({
  sharedRef,
  tipModelKey,
  tipTitle = '我们将获取摄像头和相册读取权限',
  tipContent = '开启后，可拍照或选择相册图片更换头像',
  cameraText,
  albumText,
  albumRefused = sources.album.refused,
  cropping = false,
  selectConfig,
  onBeforeUpload,
  onUploadSuccess,
  onUploadError,
}: CameraModalProps) {
  const [shown, setShown] = useState<'notice' | 'sheet'>();
  const { bottom } = useSafeAreaInsets();
  const close = () => setShown(undefined);

  useImperativeHandle(sharedRef, () => ({
    show: async () => setShown(isAndroid && !(await DataStorage.get(tipModelKey)) ? 'notice' : 'sheet'),
  }));

  const accept = () => {
    void DataStorage.save(tipModelKey, 'true');
    setShown('sheet');
  };

  const pick = async (source: Source) => {
    close();
    if (isAndroid && !(await source.isAllowed())) return showToast(source.refused);
    let image: Picture;
    try {
      image = pictureOf(await source.pick({ cropping, ...selectConfig }), source);
      onBeforeUpload?.();
    } catch (error) {
      return onUploadError?.(error as Error);
    }
    try {
      onUploadSuccess?.(
        { file: `data:${image.mime};base64,${image.data}`, url: '', data: image.data },
        image,
      );
    } catch (error) {
      logError('[CameraModal]', error);
    }
  };

  return (
    <>
      <DialogModal
        visible={shown === 'notice'}
        title={tipTitle}
        content={tipContent}
        onModalClose={close}
        onConfirm={accept}
      />
      <Overlay visible={shown === 'sheet'} onClose={close} align="flex-end">
        <View style={[styles.sheet, { paddingBottom: bottom }]}>
          <Row text={cameraText} onPress={() => void pick(sources.camera)} />
          <View style={styles.line} />
          <Row text={albumText} onPress={() => void pick({ ...sources.album, refused: albumRefused })} />
          <View style={styles.band} />
          <Row text="取消" onPress={close} />
        </View>
      </Overlay>
    </>
  );
}

function Row({ text, onPress }: { text: string; onPress: () => void }) {
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <Text style={styles.text}>{text}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  sheet: {
    width: '100%',
    borderTopLeftRadius: getScaleWidth(16),
    borderTopRightRadius: getScaleWidth(16),
    backgroundColor: colors.white,
    overflow: 'hidden',
  },
  row: { height: getScaleWidth(56), alignItems: 'center', justifyContent: 'center' },
  pressed: { backgroundColor: colors.panel },
  text: { fontSize: getScaleWidth(16), color: colors.text },
  line: { height: StyleSheet.hairlineWidth, backgroundColor: colors.shadow },
  band: { height: getScaleWidth(8), backgroundColor: colors.stripe },
});
