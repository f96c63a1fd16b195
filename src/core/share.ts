import { shareModule } from '@/platform/share';
import { wechat } from '@/platform/wechat';
import { logWarn } from './log';
import { isAndroid } from './phone';

/** Hands a local picture to a WeChat chat. */
export async function shareToWX(path: string, mimeType: string) {
  if (isAndroid && shareModule.shareToWX) await shareModule.shareToWX(path, mimeType);
  else await shareThroughWeChat(path, 0);
}

/** Hands a local picture to WeChat's Moments. */
export async function shareToWXTimeline(path: string, mimeType: string) {
  if (isAndroid && shareModule.shareToWXTimeline) {
    try {
      return await shareModule.shareToWXTimeline(path, mimeType);
    } catch (error) {
      logWarn('shareToWXTimeline native failed, fallback to WeChat SDK:', error);
    }
  }
  await shareThroughWeChat(path, 1);
}

export async function shareToQQ(path: string, mimeType: string) {
  if (isAndroid) await shareModule.shareToQQ?.(path, mimeType);
}

async function shareThroughWeChat(path: string, scene: 0 | 1) {
  if (!(await wechat.shareLocalImage({ imageUrl: path, scene }))) throw new Error('分享失败');
}

interface SharedPage {
  url: string;
  title?: string;
  description?: string;
}

/**
 * Hands a web page to WeChat, as a card with the app's sign: to a chat (0) or to Moments (1). What becomes of it there
 * is not told.
 */
export async function shareWebPage(
  { url, title = '', description = '' }: SharedPage,
  scene: 0 | 1,
  { largeSign = false } = {},
) {
  const sign = await (largeSign
    ? import('@/assets/images/share/Default_Icon_Image_Share')
    : import('@/assets/images/share/Default_Icon_Image'));
  await wechat.shareWebpage({ webpageUrl: url, title, description, thumbImageUrl: sign.default, scene });
}
