import { simulator } from '../simulator';
import type { LaunchMessage } from './types';

/** Messages come from the desk while the app runs; none ever starts it. */
export const simulatedLaunchMessage: LaunchMessage = {
  getMsgType: async () => null,
  onLifeEvent: (listener) =>
    simulator.on('launchMessage', ({ value }) => listener({ value: String(value ?? '') })),
  scanFile() {},
};
