import { simulator } from '../simulator';
import type { BackKey } from './types';

const listeners: (() => boolean)[] = [];
let fallback = () => {};

function press() {
  for (const listener of [...listeners].reverse()) if (listener()) return;
  fallback();
}

// The browser's own back button is the phone's back key: a spare entry in the history catches it.
if (typeof window !== 'undefined') {
  history.pushState({ spare: true }, '');
  window.addEventListener('popstate', () => {
    history.pushState({ spare: true }, '');
    press();
  });
  simulator.on('back', press);
}

export const backKey: BackKey = {
  onBackKey(listener) {
    listeners.push(listener);
    return () => {
      const index = listeners.lastIndexOf(listener);
      if (index >= 0) listeners.splice(index, 1);
    };
  },
  setBackKeyFallback: (next) => void (fallback = next),
};
