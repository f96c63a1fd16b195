const { withAppDelegate, withMainActivity } = require('expo/config-plugins');

/** The native projects start the root component by the name that the app registers it under. */
module.exports = (config, { name }) => {
  const replaceIn = (before, after) => (project) => {
    const { contents } = project.modResults;
    if (!contents.includes(before) && !contents.includes(after)) {
      throw new Error(`The native template has changed: no ${before}`);
    }
    project.modResults.contents = contents.replace(before, after);
    return project;
  };
  const android = 'getMainComponentName(): String = ';
  const ios = 'withModuleName: ';
  return withAppDelegate(
    withMainActivity(config, replaceIn(`${android}"main"`, `${android}"${name}"`)),
    replaceIn(`${ios}"main"`, `${ios}"${name}"`),
  );
};
