export type MapApp = 'gaode' | 'baidu' | 'tencent';

export interface SystemSettings {
  openAppDetails(): void;
  openNotificationSettings(): void;
  openBluetoothSettings(): void;
  canOpenUrl(url: string): Promise<boolean>;
  /** Rejects when nothing on the phone can open it. */
  openUrl(url: string): Promise<void>;
  /** Android: starts a map app's navigation from the phone's own position; false when the app is missing. */
  launchMap(app: MapApp, target: { latitude: number; longitude: number; name: string }): Promise<boolean>;
}
