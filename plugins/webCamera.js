const fs = require('node:fs');
const path = require('node:path');
const { withDangerousMod } = require('expo/config-plugins');

const ASKS = 'public void onPermissionRequest(final PermissionRequest request) {\n';
const OURS = /        \/\/ zorvan\n[^]*?        }\n/;

/**
 * Android's web view hands camera and microphone to every page that asks, and has no setting against it. So its source
 * is given the one origin that may have them: that of the service that verifies the holders of SIM cards.
 */
module.exports = (config) =>
  withDangerousMod(config, [
    'android',
    (project) => {
      const host = process.env.EXPO_PUBLIC_CERTIFICATION_HOST;
      const origin = host ? new URL(host).origin : '';
      const file = path.join(
        path.dirname(require.resolve('react-native-webview/package.json')),
        'android/src/main/java/com/reactnativecommunity/webview/RNCWebChromeClient.java',
      );
      const source = fs.readFileSync(file, 'utf8').replace(OURS, '');
      if (!source.includes(ASKS))
        throw new Error('The web view has changed: it no longer answers pages there');
      const refusal = [
        '// zorvan',
        `if (!request.getOrigin().toString().replaceAll("/+$", "").equals(${JSON.stringify(origin)})) {`,
        '    request.deny();',
        '    return;',
        '}',
      ];
      // A new file: package managers link the old one into several projects.
      fs.writeFileSync(
        `${file}.new`,
        source.replace(ASKS, () => ASKS + refusal.map((line) => `        ${line}\n`).join('')),
      );
      fs.renameSync(`${file}.new`, file);
      return project;
    },
  ]);
