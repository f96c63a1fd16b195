import { AppRegistry } from 'react-native';
import OneClickBack from '@/pages/login/OneClickBack';
import OneClickLogin from '@/pages/login/OneClickLogin';

/** What the app draws itself on the carrier's sign-in page, each a small app of its own there. */
export const carrierViews = { oneClickBack: OneClickBack, oneClickLogin: OneClickLogin };

export function registerCarrierViews() {
  for (const [name, component] of Object.entries(carrierViews)) {
    AppRegistry.registerComponent(name, () => component);
  }
}
