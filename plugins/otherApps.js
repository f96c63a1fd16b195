const { withAndroidManifest, withAppBuildGradle } = require('expo/config-plugins');
const replaceIn = require('./replaceIn');

const SCHEMES = ['tel', 'sms', 'mailto'];
const WECHAT = 'com.tencent.mm';
const BEFORE_ANDROID_12 = ['android.permission.BLUETOOTH', 'android.permission.BLUETOOTH_ADMIN'];

const SETTINGS = '    defaultConfig {\n';
// The module of the push service takes its settings from here; on iPhones the scripts hand it the same.
const pushSettings = (id) => `${SETTINGS}        manifestPlaceholders = [
            JPUSH_PKGNAME: '${id}',
            JPUSH_APPKEY: System.getenv('EXPO_PUBLIC_PUSH_APP_KEY') ?: '',
            JPUSH_CHANNEL: 'zorvan-car'
        ]
`;

/** Android hides all other apps from the web view, which opens only what it finds, and from WeChat's module. */
function show(manifest) {
  const [queries] = (manifest.queries ??= [{}]);
  const others = (queries.intent ?? []).filter(
    ({ data }) => !SCHEMES.includes(data?.[0].$['android:scheme']),
  );
  const opening = (scheme) => ({
    action: [{ $: { 'android:name': 'android.intent.action.VIEW' } }],
    data: [{ $: { 'android:scheme': scheme } }],
  });
  queries.intent = [...others, ...SCHEMES.map(opening)];
  queries.package = [{ $: { 'android:name': WECHAT } }];
}

/** What other apps and their makers' modules expect of the native projects. */
module.exports = (config) => {
  const weChat = process.env.EXPO_PUBLIC_WECHAT_APP_ID;
  const link = process.env.EXPO_PUBLIC_WECHAT_UNIVERSAL_LINK;
  // WeChat comes back to an iPhone's app by them.
  const ios = {
    ...config.ios,
    ...(weChat && { scheme: weChat }),
    ...(link && { associatedDomains: [`applinks:${new URL(link).host}`] }),
  };
  const shown = withAndroidManifest({ ...config, ios }, (project) => {
    const { manifest } = project.modResults;
    show(manifest);
    for (const { $ } of manifest['uses-permission']) {
      if (BEFORE_ANDROID_12.includes($['android:name'])) $['android:maxSdkVersion'] = '30';
    }
    return project;
  });
  return withAppBuildGradle(shown, replaceIn(SETTINGS, pushSettings(config.android.package)));
};
