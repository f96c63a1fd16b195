import { postUserVersion } from '@/api/user';
import { isLocationValid, Location } from '@/core/locationCache';
import { getStoredJson } from '@/core/storage';
import { device } from '@/platform/device';
import type { PhoneLocation } from '@/platform/location/types';

const storedLocation = async () =>
  (await isLocationValid()) ? getStoredJson<PhoneLocation>(Location.Location) : undefined;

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
