import { simulator } from '../simulator';
import type { AppShell } from './types';

export const appShell: AppShell = {
  // Leaving the page really ends the app: no timer or connection goes on behind it.
  exitApp: () => location.replace('/closed.html'),
  keepSplash() {},
  hideSplash() {},
  lockPortrait() {},
  lockLandscape() {},
  onAppState(listener) {
    const changed = () => listener(document.hidden ? 'background' : 'active');
    document.addEventListener('visibilitychange', changed);
    const stops = [
      simulator.on('background', () => listener('background')),
      simulator.on('foreground', () => listener('active')),
    ];
    return () => {
      document.removeEventListener('visibilitychange', changed);
      stops.forEach((stop) => stop());
    };
  },
};
