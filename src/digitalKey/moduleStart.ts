import { wait } from '@/core/wait';
import { digitalKeyModel } from '@/store/models/digitalKeyModel';

const LOOK_MS = 100;

/** Waits until the key module runs for the user, at most so long, and tells whether it does. */
export async function waitForDigitalKeyInitialization(ms: number) {
  for (const end = Date.now() + ms; !digitalKeyModel.getState().bleInitStatus;) {
    if (Date.now() >= end) return false;
    await wait(LOOK_MS);
  }
  return true;
}
