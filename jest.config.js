module.exports = {
  preset: 'jest-expo/android',
  // Tests bring failures about, and the app logs them. `npx jest --silent=false` shows the log.
  silent: true,
  // The first test of a file loads what it imports, which takes a busy machine a while.
  testTimeout: 30000,
  // The system needs longer to clear away a gigabyte than jest waits for a worker to end: grown ones begin anew before.
  workerIdleMemoryLimit: '500MB',
  testEnvironment: './jest.environment.js',
  setupFiles: ['./jest.setup.js'],
  roots: ['<rootDir>/src', '<rootDir>/cloud', '<rootDir>/scripts'],
  testMatch: ['**/*.test.{ts,tsx}'],
  moduleNameMapper: { '^@/(.*)$': '<rootDir>/src/$1' },
  transformIgnorePatterns: [
    '/node_modules/(?!(.pnpm|react-native|@react-native|@react-native-community|expo|@expo|@react-navigation|@shopify/flash-list|@tabler|@noble|@wuba|echarts|zrender|pinyin-pro|eventsource-parser|cookie|@maplibre|@mapbox/point-geometry|pbf))',
    '/node_modules/react-native-reanimated/plugin/',
  ],
};
