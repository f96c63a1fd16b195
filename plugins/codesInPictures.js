const changeSource = require('./changeSource');

const IS_THERE = 'fun isMLKitAvailable(context: Context?): Boolean {\n    if (';
const SHOP = '!hasGooglePlayServices(context)';
const NO_SHOP = 'context == null';

/**
 * The reader of codes is part of the app. On Android its package all the same refuses to read a picture where Google's
 * shop is missing, as on most phones in China. package.json has the package built from its source, or this did nothing.
 */
const readEverywhere = () =>
  changeSource('expo-camera/android/src/main/java/expo/modules/camera/utils/CameraUtils.kt', (source) => {
    const read = source.replace(IS_THERE + SHOP, IS_THERE + NO_SHOP);
    if (!read.includes(IS_THERE + NO_SHOP))
      throw new Error('The camera has changed: it asks otherwise for its reader');
    return read;
  });

module.exports = (config) => {
  const { withDangerousMod } = require('expo/config-plugins');
  const change = (project) => {
    // Again, for those who install without scripts.
    readEverywhere();
    return project;
  };
  return withDangerousMod(config, ['android', change]);
};

if (require.main === module) readEverywhere();
