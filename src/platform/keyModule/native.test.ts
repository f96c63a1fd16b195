/*
 * Runs the bound key module against a proxy that records each native call, once as Android and
 * once as iOS. Both cases go through init, the start of keep-alive and its stop, and after each
 * step the recorded calls are compared with what that system should get.
 */
import { bindKeyModule, type NativeBleModule } from './native';
import type { KeyModuleStart } from './types';

const securityPolicy = {
  caCertPath: '',
  clientCertPath: '',
  clientCertPwd: '',
  verifyServerCertificate: true,
  verifyDomain: true,
};
const start: KeyModuleStart = {
  userId: '7',
  baseUrl: '',
  requestHeader: {},
  isLog: false,
  accessKey: 'access',
  secretKey: 'secret',
  securityPolicy,
};

function bind(isIos: boolean) {
  const calls: unknown[][] = [];
  // Other names answer undefined. The state 2 is not 1, so the iOS start has to go on to
  // connectVehicle.
  const answers: Record<string, unknown> = { getBleState: 2 };
  const native = new Proxy({} as NativeBleModule, {
    get:
      (_module, name: string) =>
      async (...args: unknown[]) => {
        calls.push([name, ...args]);
        return answers[name];
      },
  });
  return { module: bindKeyModule(native, undefined, isIos), calls };
}

/**
 * The start record without baseUrl and securityPolicy; the iOS case adds the policy back.
 */
const given = { userId: '7', requestHeader: {}, isLog: false, accessKey: 'access', secretKey: 'secret' };

test.each([
  ['Android', false, given, [['openKeepAlive']], [['stopKeepAlive']]],
  [
    'iOS',
    true,
    { ...given, securityPolicy },
    [['configKeepAliveService', { keepAlive: true }], ['getBleState'], ['connectVehicle']],
    [['configKeepAliveService', { keepAlive: false }]],
  ],
])('%s is started and kept connected in its own way', async (_name, isIos, record, starting, stopping) => {
  const { module, calls } = bind(isIos);
  await module.init(start);
  // splice(0) empties the record while reading it, so each expectation sees only the calls of its
  // own step.
  expect(calls.splice(0)).toEqual([['init', record]]);
  await module.startKeepAlive();
  expect(calls.splice(0)).toEqual(starting);
  await module.stopKeepAlive();
  expect(calls.splice(0)).toEqual(stopping);
});
