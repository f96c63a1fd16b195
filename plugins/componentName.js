const { withAppDelegate, withMainActivity } = require('expo/config-plugins');
const replaceIn = require('./replaceIn');

/** The native projects start the root component by the name that the app registers it under. */
module.exports = (config, { name }) => {
  const android = 'getMainComponentName(): String = ';
  const ios = 'withModuleName: ';
  return withAppDelegate(
    withMainActivity(config, replaceIn(`${android}"main"`, `${android}"${name}"`)),
    replaceIn(`${ios}"main"`, `${ios}"${name}"`),
  );
};
