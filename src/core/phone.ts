import { Platform } from 'react-native';

type PhoneSystem = 'android' | 'ios';

/** A browser stands for an Android phone, on an iPhone for an iPhone: both sides of a rule can be tried there. */
function systemOfBrowser(): PhoneSystem {
  const agent = typeof navigator === 'undefined' ? '' : (navigator.userAgent ?? '');
  return /iPhone|iPad|iPod/.test(agent) ? 'ios' : 'android';
}

export const phoneSystem: PhoneSystem = Platform.select({
  android: 'android',
  ios: 'ios',
  default: systemOfBrowser(),
});
export const isAndroid = phoneSystem === 'android';
export const isIos = phoneSystem === 'ios';
