import { useImperativeHandle, useState, type Ref } from 'react';
import { ChoiceSheet } from '@/components/dialogs/ChoiceSheet';
import { DialogModal } from '@/components/dialogs/DialogModal';
import { logError } from '@/core/log';
import { judgeAndroidCamera, judgeAndroidStorage } from '@/core/permissions';
import { isAndroid } from '@/core/phone';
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
      <ChoiceSheet
        name="选择照片"
        visible={shown === 'sheet'}
        onClose={close}
        choices={[
          { text: cameraText, onPress: () => void pick(sources.camera) },
          { text: albumText, onPress: () => void pick({ ...sources.album, refused: albumRefused }) },
        ]}
      />
    </>
  );
}
