const ReactNativeEnvironment = require('@react-native/jest-preset/jest/react-native-env');

// Node clears a worker's whole memory away before it ends, which takes longer than jest waits: jest then warns of open
// handles where there are none. Ending at once keeps that warning for the real ones.
if (process.send) process.once('exit', (code) => process.exit(code));

module.exports = ReactNativeEnvironment;
