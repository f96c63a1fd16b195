const changeSource = require('./changeSource');

const ASKS = 'public void onPermissionRequest(final PermissionRequest request) {\n';
const OURS = / {8}\/\/ zorvan\n[^]*? return;\n {8}}\n/;
const SETTING = 'com.zorvan.car.WEB_CAMERA_ORIGIN';

/**
 * Android's web view hands camera and microphone to every page that asks, and has no setting against it. So its source
 * gets a guard: the one origin that may have them, that of the service that verifies the holders of SIM cards, stands in
 * the app's manifest. Without it no page does.
 */
const guard = `        // zorvan
        String allowed = null;
        try {
            android.content.Context app = this.mWebView.getContext();
            android.os.Bundle settings = app.getPackageManager()
                .getApplicationInfo(app.getPackageName(), PackageManager.GET_META_DATA).metaData;
            if (settings != null) allowed = settings.getString("${SETTING}");
        } catch (PackageManager.NameNotFoundException unknown) {
            // Nobody may.
        }
        if (!request.getOrigin().toString().replaceAll("/+$", "").equals(allowed)) {
            request.deny();
            return;
        }
`;

const guardCamera = () =>
  changeSource(
    'react-native-webview/android/src/main/java/com/reactnativecommunity/webview/RNCWebChromeClient.java',
    (before) => {
      const source = before.replace(OURS, '');
      if (!source.includes(ASKS))
        throw new Error('The web view has changed: it no longer answers pages there');
      return source.replace(ASKS, () => ASKS + guard);
    },
  );

module.exports = (config) => {
  const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');
  const {
    addMetaDataItemToMainApplication,
    getMainApplicationOrThrow,
    removeMetaDataItemFromMainApplication,
  } = AndroidConfig.Manifest;
  return withAndroidManifest(config, (project) => {
    // Again, for those who install without scripts.
    guardCamera();
    const app = getMainApplicationOrThrow(project.modResults);
    const host = process.env.EXPO_PUBLIC_CERTIFICATION_HOST;
    if (host) addMetaDataItemToMainApplication(app, SETTING, new URL(host).origin);
    else removeMetaDataItemFromMainApplication(app, SETTING);
    return project;
  });
};

if (require.main === module) guardCamera();
