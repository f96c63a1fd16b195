import { KeyStatusCode } from '@/platform/keyModule/types';
import type { DigitalKeyRecord } from '@/store/models/bleKeyModel';

/** What can be done with the user's key of a vehicle; "unknown" until somebody has said. */
export type KeyStep = 'activate' | 'download' | 'use' | 'none' | 'unknown';

export function stepFor(status: number | undefined, isOwn: boolean): KeyStep {
  if (status === undefined) return 'unknown';
  // Of a key that the user was given the same numbers say that it has ended.
  if (status === 3 || status === 4) return isOwn ? 'activate' : 'none';
  if (status === 5 || status === 6) return 'download';
  return status === 1 ? 'use' : 'none';
}

/** The status of a key that the user was given: its own record's, else that of the vehicle's first one. */
export function givenKeyStatus(keys: DigitalKeyRecord[], dkId: string) {
  const { status, isDownLoaded } = keys.find((key) => key.dkId === dkId) ?? keys[0] ?? {};
  const isToDownload = status === (isDownLoaded ? KeyStatusCode.ToDownload : KeyStatusCode.Usable);
  if (isToDownload) return KeyStatusCode.ToDownload;
  return status === KeyStatusCode.Usable ? KeyStatusCode.Usable : 0;
}
