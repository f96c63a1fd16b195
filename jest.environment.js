const { setFlagsFromString } = require('node:v8');
const ReactNativeEnvironment = require('@react-native/jest-preset/jest/react-native-env');

// Node clears a worker's whole memory away before it ends, which takes longer than jest waits: jest then warns of open
// handles where there are none. Ending at once keeps that warning for the real ones. Then the system clears it away,
// which takes as long again for a gigabyte: so no garbage piles up.
if (process.send) {
  process.once('exit', (code) => process.exit(code));
  setFlagsFromString('--heap-growing-percent=20');
}

module.exports = ReactNativeEnvironment;
