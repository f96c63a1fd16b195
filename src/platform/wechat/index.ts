import { nativeModule } from '../nativeModule';
import type { WeChat } from './types';

type Answer = (error: unknown, done?: boolean) => void;

interface WeChatModule {
  isWXAppInstalled(answer: Answer): void;
  registerApp(appId: string, universalLink: string, answer: Answer): void;
  shareLocalImage(options: object, answer: Answer): void;
  shareWebpage(options: object, answer: Answer): void;
  launchMiniProgram(options: object, answer: Answer): void;
}

const native = nativeModule<WeChatModule>('WeChat') ?? nativeModule<WeChatModule>('WechatLib');

/** Whether WeChat took the request; what the user does there is not waited for. */
const taken = (ask: (module: WeChatModule, answer: Answer) => void) =>
  new Promise<boolean>((resolve) => {
    if (!native) return resolve(false);
    try {
      ask(native, (error, done) => resolve(!error && done !== false));
    } catch {
      resolve(false);
    }
  });

export const wechat: WeChat = {
  isInstalled: () => taken((module, answer) => module.isWXAppInstalled(answer)),
  register: (appId, universalLink) =>
    taken((module, answer) => module.registerApp(appId, universalLink, answer)),
  shareLocalImage: (options) => taken((module, answer) => module.shareLocalImage(options, answer)),
  shareWebpage: (options) => taken((module, answer) => module.shareWebpage(options, answer)),
  launchMiniProgram: ({ userName, path = '' }) =>
    taken((module, answer) => module.launchMiniProgram({ userName, path, miniProgramType: 0 }, answer)),
};
