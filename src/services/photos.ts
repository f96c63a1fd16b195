import { judgeAndroidWrite } from '@/core/permissions';
import { Refusal } from '@/core/reply';
import { shareToWX, shareToWXTimeline } from '@/core/share';
import { pictureFiles } from '@/platform/pictureFiles';

const DENIED = '获取存储权限失败，请到设置中开启存储权限！';

const localFileOf = (picture: string) =>
  /^https?:/i.test(picture) ? pictureFiles.load(picture) : Promise.resolve(picture);

/** Puts a picture, an address or a local file, into the phone's album. Rejects when it isn't there afterwards. */
export async function savePhoto(picture: string) {
  const saved = (await judgeAndroidWrite()) && (await pictureFiles.saveToAlbum(await localFileOf(picture)));
  if (!saved) throw new Refusal(DENIED, DENIED);
}

/** Hands a picture, an address or a local file, to WeChat: to a chat (0) or to Moments (1). */
export async function sharePhotoToWx(picture: string, scene: 0 | 1 = 0) {
  const file = await localFileOf(picture);
  await (scene === 1 ? shareToWXTimeline : shareToWX)(file, 'image/png');
}
