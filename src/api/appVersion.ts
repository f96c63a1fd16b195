import { httpClient } from '@/core/http';
import { phoneSystem } from '@/core/phone';
import { device } from '@/platform/device';

export interface AppVersionInfo {
  /** "V" and a dotted number. */
  version: string;
  /** Address of the Android package. */
  url: string;
  /** The update can't be declined. */
  forcedUpdate: boolean;
  updateDescription: string;
}

/** The newest version comes first. */
export const reqAppVersion = () =>
  httpClient.get<AppVersionInfo[] | null>('/app-api/version/check', {
    version: `V${device.version}`,
    productName: '用户版APP',
    platform: phoneSystem,
  });
