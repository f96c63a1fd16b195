import { Platform } from 'react-native';

/** Phones move things on their own drawing thread; a browser has none and would warn on every start. */
export const useNativeDriver = Platform.OS !== 'web';
