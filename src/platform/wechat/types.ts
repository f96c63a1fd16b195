/** scene 0: a chat, 1: Moments. Each answers whether it was done. */
export interface WeChat {
  isInstalled(): Promise<boolean>;
  register(appId: string, universalLink: string): Promise<boolean>;
  shareLocalImage(options: { imageUrl: string; scene: 0 | 1 }): Promise<boolean>;
  shareWebpage(options: {
    title: string;
    description: string;
    thumbImageUrl?: string;
    webpageUrl: string;
    scene: 0 | 1;
  }): Promise<boolean>;
  launchMiniProgram(options: { userName: string; path?: string }): Promise<boolean>;
}
