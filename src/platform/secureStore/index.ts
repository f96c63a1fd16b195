import AsyncStorage from '@react-native-async-storage/async-storage';
import { AFTER_FIRST_UNLOCK, deleteItemAsync, getItemAsync, setItemAsync } from 'expo-secure-store';
import type { SecureStore } from './types';

/** Goes with the app; iPhones keep the secrets themselves for whoever installs it again. */
const markOf = (key: string) => `secure:${key}`;
const isOurs = async (key: string) => !!(await AsyncStorage.getItem(markOf(key)));

export const secureStore: SecureStore = {
  getItem: async (key) => ((await isOurs(key)) ? getItemAsync(key) : null),
  async setItem(key, value) {
    // A former installation's entry would keep its own rule on when it can be read.
    if (!(await isOurs(key))) await deleteItemAsync(key);
    // The key opens the truck while the phone is locked in a pocket.
    await setItemAsync(key, value, { keychainAccessible: AFTER_FIRST_UNLOCK });
    await AsyncStorage.setItem(markOf(key), '1');
  },
  async removeItem(key) {
    await deleteItemAsync(key);
    await AsyncStorage.removeItem(markOf(key));
  },
};
