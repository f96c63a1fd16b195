/*
 * Counts as online only while the browser and the simulated phone both have a network. `onChange`
 * keeps the last word of each source and reports when the two combined flip.
 */
import { simulator } from '../simulator';
import type { Network } from './types';

export const network: Network = {
  isOnline: async () => navigator.onLine && (await simulator.phoneState()).network !== false,
  onChange(listener) {
    let wired = navigator.onLine;
    let allowed = true;
    // With the browser online, a first state of `network: false` turns this from true to false and
    // is reported as a change.
    let known = wired;
    const changed = () => {
      const online = wired && allowed;
      if (online !== known) listener(online);
      known = online;
    };
    const browserChanged = () => {
      wired = navigator.onLine;
      changed();
    };
    addEventListener('online', browserChanged);
    addEventListener('offline', browserChanged);
    const stop = simulator.on('state', ({ network: on }) => {
      allowed = on !== false;
      changed();
    });
    return () => {
      removeEventListener('online', browserChanged);
      removeEventListener('offline', browserChanged);
      stop();
    };
  },
};
