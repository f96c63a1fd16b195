const fs = require('node:fs');
const path = require('node:path');

const ASKS = 'public void onPermissionRequest(final PermissionRequest request) {\n';
const OURS = / {8}\/\/ zorvan\n[^]*? {8}}\n/;

/**
 * Android's web view hands camera and microphone to every page that asks, and has no setting against it. So its source
 * is given the one origin that may have them: that of the service that verifies the holders of SIM cards.
 */
function allowOnly(origin) {
  const file = path.join(
    path.dirname(require.resolve('react-native-webview/package.json')),
    'android/src/main/java/com/reactnativecommunity/webview/RNCWebChromeClient.java',
  );
  const source = fs.readFileSync(file, 'utf8').replace(OURS, '');
  if (!source.includes(ASKS)) throw new Error('The web view has changed: it no longer answers pages there');
  const refusal = [
    '// zorvan',
    `if (!request.getOrigin().toString().replaceAll("/+$", "").equals(${JSON.stringify(origin)})) {`,
    '    request.deny();',
    '    return;',
    '}',
  ];
  const lines = refusal.map((line) => `        ${line}\n`).join('');
  // A new file: package managers link the old one into several projects.
  fs.writeFileSync(
    `${file}.new`,
    source.replace(ASKS, () => ASKS + lines),
  );
  fs.renameSync(`${file}.new`, file);
}

module.exports = (config) =>
  require('expo/config-plugins').withDangerousMod(config, [
    'android',
    (project) => {
      const host = process.env.EXPO_PUBLIC_CERTIFICATION_HOST;
      allowOnly(host ? new URL(host).origin : 'none');
      return project;
    },
  ]);

// After each installation: until the native project is written, no page gets the camera.
if (require.main === module) allowOnly('none');
