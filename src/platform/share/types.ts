/** Android's own way of handing a file to another app; an operation is missing where the phone lacks it. */
export interface ShareModule {
  shareToWX?(path: string, mimeType: string): Promise<void>;
  shareToWXTimeline?(path: string, mimeType: string): Promise<void>;
  shareToQQ?(path: string, mimeType: string): Promise<void>;
}
