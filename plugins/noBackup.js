const fs = require('node:fs');
const path = require('node:path');

const FILE = 'no_backup';
const places = ['root', 'file', 'database', 'sharedpref', 'external'];
const nothing = [...places, ...places.slice(0, -1).map((place) => `device_${place}`)]
  .map((place) => `    <exclude domain="${place}" path="." />\n`)
  .join('');

/** From Android 12 on `allowBackup` speaks of the cloud alone; a new phone gets its copy unless this forbids it. */
const rules = `<?xml version="1.0" encoding="utf-8"?>
<data-extraction-rules>
  <cloud-backup>
${nothing}  </cloud-backup>
  <device-transfer>
${nothing}  </device-transfer>
</data-extraction-rules>
`;

/** What the app keeps of its user stays on his phone: neither Google's cloud nor his next phone gets a copy. */
module.exports = (config) => {
  const { AndroidConfig, withAndroidManifest, withDangerousMod } = require('expo/config-plugins');
  const withManifest = withAndroidManifest(config, (project) => {
    Object.assign(AndroidConfig.Manifest.getMainApplicationOrThrow(project.modResults).$, {
      'android:allowBackup': 'false',
      'android:fullBackupContent': 'false',
      'android:dataExtractionRules': `@xml/${FILE}`,
    });
    return project;
  });
  return withDangerousMod(withManifest, [
    'android',
    (project) => {
      const folder = path.join(project.modRequest.platformProjectRoot, 'app/src/main/res/xml');
      fs.mkdirSync(folder, { recursive: true });
      fs.writeFileSync(path.join(folder, `${FILE}.xml`), rules);
      return project;
    },
  ]);
};
