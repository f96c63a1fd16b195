import AsyncStorage from '@react-native-async-storage/async-storage';
import { secureStore } from '.';

test('what a deleted app has left on the phone is not read by the next one', async () => {
  await secureStore.setItem('Token', 'first');
  expect(await secureStore.getItem('Token')).toBe('first');

  await AsyncStorage.clear();
  expect(await secureStore.getItem('Token')).toBeNull();

  await secureStore.setItem('Token', 'second');
  expect(await secureStore.getItem('Token')).toBe('second');
  await secureStore.removeItem('Token');
  expect(await secureStore.getItem('Token')).toBeNull();
});
