import { postUserVersion } from '@/api/user';
import { device } from '@/platform/device';
import type { PhoneLocation } from '@/platform/location/types';
import { storedLocation } from './locationCache';

/** Tells the cloud which app runs on which phone in which city. Nobody waits for it, and it may fail. */
export async function reqPostUserVersion(location?: PhoneLocation) {
  const place = location ?? (await storedLocation());
  postUserVersion({
    version: device.version,
    city: `${place?.province ?? ''}${place?.city ?? ''}`,
    phoneType: `${device.systemName} ${device.systemVersion}`,
    phoneModel: `${device.brand} · ${device.model}`,
  }).catch(() => {});
}
