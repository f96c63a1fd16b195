import AsyncStorage from '@react-native-async-storage/async-storage';
import type { SecureStore } from './types';

// A browser has no store that its pages can't read; the browser build only ever holds sample accounts.
export const secureStore: SecureStore = AsyncStorage;
