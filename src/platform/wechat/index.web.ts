import { tellInBrowser } from '../browserNotice';
import { simulator } from '../simulator';
import type { WeChat } from './types';

const place = (scene: 0 | 1) => (scene === 0 ? '微信好友' : '朋友圈');

function shown(text: string) {
  if (simulator.available) tellInBrowser(text);
  return simulator.available;
}

export const wechat: WeChat = {
  isInstalled: async () => simulator.available,
  register: async () => simulator.available,
  shareLocalImage: async ({ scene }) => shown(`手机会在此打开微信，把图片分享到${place(scene)}`),
  shareWebpage: async ({ title, scene }) => shown(`手机会在此打开微信，把“${title}”分享到${place(scene)}`),
  launchMiniProgram: async () => shown('手机会在此打开微信小程序'),
};
