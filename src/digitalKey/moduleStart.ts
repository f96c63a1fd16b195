import { isYounger } from '@/core/time';
import { wait } from '@/core/wait';
import { digitalKeyModel } from '@/store/models/digitalKeyModel';

const LOOK_MS = 100;

/** Waits until the key module runs for the user, at most so long, and tells whether it does. */
export async function waitForDigitalKeyInitialization(ms: number) {
  for (const begun = Date.now(); !digitalKeyModel.getState().bleInitStatus;) {
    if (!isYounger(begun, ms)) return false;
    await wait(LOOK_MS);
  }
  return true;
}
