import { useStorageNotice } from '@/components/dialogs/useStorageNotice';
import { errorText } from '@/core/errorText';
import { Refusal } from '@/core/reply';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { savePhoto, sharePhotoToWx } from '@/services/photos';

/** An address, a local file, or what makes one, such as a view's `capture`. */
type Photo = string | (() => Promise<string>);

interface PhotoActionOptions {
  /** Where the phone remembers that the notice has been accepted. */
  noticeKey: string;
  saved?: string;
  /** Without it the failure is named. */
  notSaved?: string;
  notShared?: string;
}

/**
 * Saves and shares a screen's picture, one at a time, and says how it ended. Before the first time on an Android phone
 * a notice stands in for the action: the user then presses again. The screen draws `notice` beside its own dialogs.
 *
 *     const photos = usePhotoActions({ noticeKey: 'TipSaveInvitation' });
 *     <Button text="保存图片" loading={photos.busy} onPress={() => photos.save(() => card.current!.capture(900, 1560))} />
 *     {photos.notice}
 */
export function usePhotoActions({
  noticeKey,
  saved = '图片已成功保存到相册',
  notSaved,
  notShared = '分享失败',
}: PhotoActionOptions) {
  const { isAllowed, notice } = useStorageNotice(
    noticeKey,
    '开启后，可通过将信息保存本地，方便分享及线下共享',
  );
  const { busy, run } = useAction();
  const fileOf = (photo: Photo) => (typeof photo === 'string' ? photo : photo());

  const save = (photo: Photo) =>
    run(
      async (isHere) => {
        if (!(await isAllowed())) return;
        try {
          await savePhoto(await fileOf(photo));
        } catch (error) {
          if (error instanceof Refusal || notSaved) throw error;
          throw new Error(`保存图片到相册时出错:${errorText(error)}`);
        }
        if (isHere()) showToast(saved);
      },
      { change: '保存图片', failed: notSaved },
    );

  const share = (photo: Photo, scene: 0 | 1 = 0) =>
    run(
      async () => {
        if (await isAllowed()) await sharePhotoToWx(await fileOf(photo), scene);
      },
      { asks: true, failed: notShared },
    );

  return { busy, save, share, isAllowed, notice };
}
