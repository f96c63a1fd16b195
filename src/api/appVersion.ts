import { httpClient } from '@/core/http';
import { phoneSystem } from '@/core/phone';
import { flag, list, or, read, record, text, type Read } from '@/core/read';
import { device } from '@/platform/device';

const versionInfo = record({
  /** "V" and a dotted number. */
  version: or(text, ''),
  /** Address of the Android package. */
  url: or(text, ''),
  /** The update can't be declined. */
  forcedUpdate: or(flag, false),
  updateDescription: or(text, ''),
});
export type AppVersionInfo = Read<typeof versionInfo>;

/** The newest version comes first. */
export const reqAppVersion = () =>
  read(
    httpClient.get('/app-api/version/check', {
      version: `V${device.version}`,
      productName: '用户版APP',
      platform: phoneSystem,
    }),
    list(versionInfo),
  );
