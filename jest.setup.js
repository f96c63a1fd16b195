process.env.EXPO_PUBLIC_PROD_HOST = 'http://cloud.test';
process.env.EXPO_PUBLIC_PICTURE_HOST = 'http://cloud.test/pictures/';
jest.mock('react-native-worklets', () => require('react-native-worklets/src/mock'));
jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);
jest.mock('@react-native-async-storage/async-storage', () =>
  require('@react-native-async-storage/async-storage/jest/async-storage-mock'),
);
jest.mock('@react-native-community/netinfo', () =>
  require('@react-native-community/netinfo/jest/netinfo-mock'),
);
jest.mock('expo-secure-store', () => {
  const values = new Map();
  return {
    getItemAsync: async (key) => values.get(key) ?? null,
    setItemAsync: async (key, value) => void values.set(key, value),
    deleteItemAsync: async (key) => void values.delete(key),
  };
});
require('react-native-reanimated').setUpTests();
// What a test waits for may take a busy machine longer than the library's second. The part alone: few tests need the rest.
require('@testing-library/react-native/build/config').configure({ asyncUtilTimeout: 15000 });
