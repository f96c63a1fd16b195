const { withAppBuildGradle, withGradleProperties } = require('expo/config-plugins');
const replaceIn = require('./replaceIn');

const KEYS = `    signingConfigs {
`;
// Gradle reads the settings itself, so the passwords stand in no other file. Without a key it makes no release.
const OWN_KEY = `${KEYS}        release {
            def keystore = System.getenv('ANDROID_KEYSTORE')
            if (keystore) {
                storeFile = new File(projectRoot).toPath().resolve(keystore).toFile()
                storePassword = System.getenv('ANDROID_KEYSTORE_PASSWORD')
                keyAlias = System.getenv('ANDROID_KEY_ALIAS')
                keyPassword = System.getenv('ANDROID_KEY_PASSWORD')
            }
        }
`;
// Gradle bundles again only after a change of the sources: a release would keep former settings, pictures and packages.
const LAST = `
dependencies {
`;
const BUNDLED_ANEW = `
tasks.withType(com.facebook.react.tasks.BundleHermesCTask).configureEach {
    outputs.upToDateWhen { false }
}
${LAST}`;
const SIGNED_BY = `signed-apk-android.
            signingConfig signingConfigs.`;

const MEMORY = 'org.gradle.jvmargs';

/** Android's lint goes through every release, and the template leaves it too little memory. */
const withMemory = (config) =>
  withGradleProperties(config, (project) => {
    const others = project.modResults.filter(({ key }) => key !== MEMORY);
    const value = '-Xmx4096m -XX:MaxMetaspaceSize=1536m';
    project.modResults = [...others, { type: 'property', key: MEMORY, value }];
    return project;
  });

/** Stores take a build only with a higher number than the last, signed by the app's own key. */
module.exports = (config) => {
  const number = Number(process.env.BUILD_NUMBER) || Math.floor(Date.now() / 60000);
  const numbered = {
    ...config,
    android: { ...config.android, versionCode: number },
    ios: { ...config.ios, buildNumber: String(number), appleTeamId: process.env.APPLE_TEAM_ID || undefined },
  };
  return [
    [KEYS, OWN_KEY],
    [`${SIGNED_BY}debug`, `${SIGNED_BY}release`],
    [LAST, BUNDLED_ANEW],
  ].reduce(
    (changed, [before, after]) => withAppBuildGradle(changed, replaceIn(before, after)),
    withMemory(numbered),
  );
};
