/*
 * Builds a simulated phone and starts the app's bundle on it. One `Phone` object carries the
 * engine, clock and storage through all the installers. The order counts: a user is signed in and
 * all native parts are installed before the bundle runs, so that the app finds them from its first
 * line on, and `runApplication` can only follow once the bundle has registered the app.
 */
import fs from 'node:fs';
import { appRegistration } from '../src/app/registration';
import { Clock } from './clock';
import { createEngine, run } from './engine';
import { createLayout } from './layout/layout';
import { installExpo } from './native/expo';
import { Display } from './native/display';
import { installFabric } from './native/fabric';
import { installModules } from './native/modules';
import { installRuntime } from './native/runtime';
import { readAndroidViews } from './packages/androidViews';
import { readExpo } from './packages/expo';
import { readReactNative } from './packages/reactNative';
import type { Phone, Platform } from './phone';

interface Options {
  platform: Platform;
  bundle: string;
  cloud: string;
  /** Phone number of who is signed in, or nothing. */
  user: string;
  fault: Phone['fault'];
}

async function signIn({ stored, secrets, cloud, clock }: Phone, user: string) {
  const reply = await fetch(`${cloud}/sim/session`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ phone: user }),
  });
  const { token, refreshToken } = await reply.json();
  secrets.set('AuthorizationToken', token).set('RefreshToken', refreshToken);
  // The tokens themselves lie in `secrets`; `stored` only gets a mark under a `secure:` key for
  // each.
  stored.set('secure:AuthorizationToken', '1').set('secure:RefreshToken', '1');
  // Counted from the phone's own clock, not from the machine's.
  stored.set('AxpireTime', String(clock.time + 604800000)).set('SecurityTip', 'false');
}

/** A phone on which the app has just been started: as new, or with somebody signed in. */
export async function startPhone({ platform, bundle, cloud, user, fault }: Options) {
  const clock = new Clock((error) => fault(`throws ${(error as Error)?.stack ?? error}`));
  const engine = createEngine(clock);
  const phone: Phone = {
    ...{ platform, engine, clock, cloud, fault },
    stored: new Map(),
    secrets: new Map(),
    emit() {},
  };
  if (user) await signIn(phone, user);

  const { modules, views } = readReactNative(platform);
  const expo = readExpo(platform);
  for (const [module, { views: own }] of Object.entries(expo)) {
    own.forEach(({ name, takes }, index) => {
      // A first view `Image` of a module `Photos` is entered as `ViewManagerAdapter_Photos_Image`
      // and `ViewManagerAdapter_Photos`; further views get the long name only. `installFabric` is
      // handed this same table below.
      views[`ViewManagerAdapter_${module}_${name}`] = takes;
      if (index === 0) views[`ViewManagerAdapter_${module}`] = takes;
    });
  }
  const display = new Display(phone, await createLayout());
  installFabric(phone, display, views, platform === 'android' ? readAndroidViews() : {});
  installRuntime(phone);
  installModules(phone, modules);
  installExpo(phone, expo);

  // The name must stay `index.js`: `createPlaces` looks for it in error texts to find places in
  // the sources.
  run(engine, fs.readFileSync(bundle, 'utf8'), 'index.js');
  engine.RN$AppRegistry.runApplication(appRegistration.name, { rootTag: 1, initialProps: {} }, 1);
  return { phone, display };
}
