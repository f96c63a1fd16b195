import { postUserVersion } from '@/api/user';
import { getLocation, isLocationValid } from '@/core/locationCache';
import { device } from '@/platform/device';
import type { PhoneLocation } from '@/platform/location/types';

async function storedLocation(): Promise<PhoneLocation | undefined> {
  const text = (await isLocationValid()) ? await getLocation() : null;
  try {
    return text ? (JSON.parse(text) as PhoneLocation) : undefined;
  } catch {
    return undefined;
  }
}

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
