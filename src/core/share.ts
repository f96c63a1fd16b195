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
