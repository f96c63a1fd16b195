/** The tools print such an error without its stack, and go on where they only add a package. */
function refuse(reason) {
  const error = new Error(`${reason}. See .env.example`);
  throw Object.assign(error, { name: 'ConfigError', isPluginError: true });
}

/** Without these the app would be built all the same, and find no cloud on the phone. */
module.exports = (config) => {
  const { env } = process;
  if (env.EXPO_PUBLIC_LOCAL_CLOUD === '1') return config;
  const environment = env.EXPO_PUBLIC_ENVIRONMENT || 'PROD_FMS';
  const [, name] = /^(PROD|UAT|SIT|DEV)_FMS$/.exec(environment) ?? [];
  if (!name) refuse(`EXPO_PUBLIC_ENVIRONMENT names no cloud: ${environment}`);
  const needed = [`EXPO_PUBLIC_${name}_HOST`, 'EXPO_PUBLIC_STATIC_HOST', 'EXPO_PUBLIC_PICTURE_HOST'];
  const missing = needed.filter((setting) => !env[setting]);
  if (missing.length) refuse(`Missing: ${missing.join(', ')}`);
  return config;
};
