type Build = typeof import('./settings') & typeof import('./simulator');

/** What a build with these settings holds. */
function build(given: Record<string, string>) {
  const before = process.env;
  process.env = { ...before, ...given };
  let built!: Build;
  jest.isolateModules(() => {
    built = { ...jest.requireActual('./settings'), ...jest.requireActual('./simulator') };
  });
  process.env = before;
  return built;
}

test.each([
  ['PROD_FMS', ''],
  ['DEV_FMS', 'http://dev.test:8080'],
])(
  'a phone that talks to a real cloud, %s, has neither sample values nor simulated devices',
  (name, host) => {
    const { settings, localCloud, simulator } = build({
      EXPO_PUBLIC_ENVIRONMENT: name,
      EXPO_PUBLIC_DEV_HOST: host,
    });
    expect(settings).toMatchObject({ environment: name, hosts: { DEV_FMS: host }, devSocketHost: host });
    expect(JSON.stringify(settings)).not.toMatch(/127\.0\.0\.1|localhost|example\.com|Sample|:8080\//);
    expect(localCloud).toBeUndefined();
    expect(simulator.available).toBe(false);
  },
);
