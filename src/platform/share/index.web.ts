import { tellInBrowser } from '../browserNotice';
import type { ShareModule } from './types';

const tell = (target: string) => async () => tellInBrowser(`手机会在此把图片分享到${target}`);

export const shareModule: ShareModule = {
  shareToWX: tell('微信好友'),
  shareToWXTimeline: tell('朋友圈'),
  shareToQQ: tell('QQ'),
};
