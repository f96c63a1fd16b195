/** @jest-environment node */
import { createHash } from 'node:crypto';
import fs from 'node:fs';
import http from 'node:http';
import type { AddressInfo } from 'node:net';
import path from 'node:path';
import type { FastifyInstance } from 'fastify';
import parts from './api';
import { samplePassword } from './company/people';
import { createCloud } from './server';

const sign = '/api/v1.0/authorization/app';
const foundation = '/app/app-foundation/v1.0';
const owner = '13800000004';
/**
 * Sign-in takes the MD5 digest of a password in hex, not the password itself.
 */
const digest = (text: string) => createHash('md5').update(text).digest('hex');

let app: FastifyInstance;
beforeAll(async () => {
  // One cloud serves all tests here; the reset before each test is what keeps them apart. Without
  // it a changed password or an old journal entry would reach the next test.
  app = await createCloud({ fleet: 20 });
});
beforeEach(() => app.cloud.reset());
// Done here rather than inside the test that fakes the clock, so that the real one returns even
// when that test fails.
afterEach(() => jest.useRealTimers());
afterAll(() => app.close());

type Method = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';
/**
 * Goes through inject, without a socket, and parses the reply as JSON. Requests for files or
 * pages, whose replies may not be JSON, call app.inject directly.
 */
async function ask(method: Method, url: string, payload?: object, token?: string) {
  const headers = token ? { authorization: `Bearer ${token}` } : {};
  const reply = await app.inject({ method, url, headers, ...(payload ? { payload } : {}) });
  return { status: reply.statusCode, body: reply.json() };
}
/**
 * Opens a session through the desk, without password or code. What is given in "more" is sent
 * along, such as a lifetime.
 */
const session = async (phone: string, more = {}) =>
  (await ask('POST', '/sim/session', { phone, ...more })).body as { token: string; refreshToken: string };
/**
 * Asks for a code as the app does, then reads it from the desk in place of a phone. Each call
 * requests a new code.
 */
const codeFor = async (phone: string) => {
  expect((await ask('GET', `${sign}/smscode?mobile=${phone}`)).body).toMatchObject({
    code: 200,
    msg: '成功',
  });
  return (await ask('GET', `/sim/sms?phone=${phone}`)).body.code as string;
};
/**
 * Gives undefined when the token is refused, so it doubles as the check whether a session is
 * alive.
 */
const phoneOf = async (token: string) =>
  (await ask('GET', `${foundation}/user/info`, undefined, token)).body.data?.phone;
/**
 * The next code in line, so it always differs from the right one. 999999 wraps to 000000, and the
 * padding keeps six digits: 000041 becomes 000042.
 */
const wrong = (code: string) => String((Number(code) + 1) % 1000000).padStart(6, '0');

describe('signing in', () => {
  // Functions rather than ready values: the names are read while the tests are being declared,
  // before the cloud exists, and a code or token has to be fetched after the reset.
  const roads: Record<string, () => Promise<{ url: string; body: object }>> = {
    password: async () => ({ url: 'login', body: { mobile: owner, password: digest(samplePassword) } }),
    'text message': async () => ({ url: 'smslogin', body: { mobile: owner, smsCode: await codeFor(owner) } }),
    // The number is set first, because the carrier ties a token to the number the phone has at the
    // moment of issue.
    carrier: async () => {
      await ask('POST', '/sim/phone', { number: owner });
      return {
        url: 'jPushLogin',
        body: { jPushLoginToken: (await ask('POST', '/sim/carrier-token')).body.token },
      };
    },
  };
  test.each(Object.keys(roads))('by %s opens a session of that account', async (road) => {
    const { url, body } = await roads[road]();
    const reply = await ask('POST', `${sign}/${url}`, { ...body, imei: 'a1', isRecreatedImei: 0 });
    // Reading the account back with the new token proves whose session it is, which a successful
    // reply alone would not.
    expect(await phoneOf(reply.body.data.token)).toBe(owner);
  });

  test('refuses a wrong password and an unknown number with the same words', async () => {
    const replies = await Promise.all(
      [owner, '13911112222'].map((mobile) =>
        ask('POST', `${sign}/login`, { mobile, password: digest('x'), imei: 'a' }),
      ),
    );
    // The 500 is the code inside the body, not the HTTP status. Both replies must be equal, so
    // that neither tells whether the number has an account.
    expect(replies.map(({ body }) => [body.code, body.msg])).toEqual(
      Array(2).fill([500, '手机号或密码错误']),
    );
  });

  test('a new number becomes a visitor', async () => {
    // Asking for a code must work before the account exists; signing in with it creates one.
    const smsCode = await codeFor('13911112222');
    const { body } = await ask('POST', `${sign}/smslogin`, { mobile: '13911112222', smsCode, imei: 'a' });
    const info = await ask('GET', `${foundation}/user/info`, undefined, body.data.token);
    expect(info.body.data).toMatchObject({ phone: '13911112222', appIdentity: 0, authStatus: 0 });
  });
});

describe('a code sent by text message', () => {
  const login = (smsCode: string) => ask('POST', `${sign}/smslogin`, { mobile: owner, smsCode, imei: 'a' });

  test('can be checked first and then used, once', async () => {
    const code = await codeFor(owner);
    // The check must leave the code unspent, or the first login below would fail. That login
    // spends it, so the second is refused.
    const check = await ask('POST', `${sign}/check-smscode?mobile=${owner}&smsCode=${code}`);
    expect(check.body.data.result).toBe(true);
    expect((await login(code)).body.code).toBe(200);
    expect((await login(code)).body.code).not.toBe(200);
  });

  test('is lost after five wrong tries, however they were made', async () => {
    const code = await codeFor(owner);
    // Three wrong logins and two wrong checks make five, which shows that both addresses count
    // against the same code. After that even the right code is refused, and a new one starts
    // afresh.
    for (let tries = 0; tries < 3; tries++) await login(wrong(code));
    for (let tries = 0; tries < 2; tries++) {
      await ask('POST', `${sign}/check-smscode?mobile=${owner}&smsCode=${wrong(code)}`);
    }
    expect((await login(code)).body.msg).toBe('错误次数过多，请重新获取验证码');
    expect((await login(await codeFor(owner))).body.code).toBe(200);
  });

  test('expires after five minutes', async () => {
    const code = await codeFor(owner);
    // The clock moves once the code has been sent, to 300001 ms ahead, just past the five minutes.
    // The three functions left real are those the server needs to get through a request; with them
    // faked the login would hang.
    jest.useFakeTimers({
      doNotFake: ['nextTick', 'setImmediate', 'queueMicrotask'],
      now: Date.now() + 5 * 60000 + 1,
    });
    expect((await login(code)).body.msg).toBe('验证码已过期，请重新获取');
  });
});

describe('sessions', () => {
  test('each token is good for its own purpose only', async () => {
    const { token, refreshToken } = await session(owner);
    // A refresh token must not read data, and on the next line an access token must not renew a
    // session.
    expect(await phoneOf(refreshToken)).toBeUndefined();
    expect((await ask('PUT', `${sign}/token`, {}, token)).status).toBe(401);
    // The same refresh token is used twice, so renewing must not spend it.
    for (let times = 0; times < 2; times++) {
      const renewed = await ask('PUT', `${sign}/token`, {}, refreshToken);
      expect(await phoneOf(renewed.body.data.token)).toBe(owner);
    }
  });

  test('an expired token is refused', async () => {
    // A negative lifetime makes the token expired from the start, so no clock has to be moved.
    const { token } = await session(owner, { lifetimeMs: -1 });
    expect((await ask('GET', `${foundation}/user/info`, undefined, token)).status).toBe(401);
  });

  test('signing out ends this session, a new password ends all', async () => {
    // The first session is signed out, the second shows that the others survive this, and the
    // third shows that a new password ends sessions that were never signed out.
    const [first, second, third] = [await session(owner), await session(owner), await session(owner)];
    await ask('PUT', `${sign}/logout`, {}, first.token);
    expect(await phoneOf(first.token)).toBeUndefined();
    // Signing out with the access token must end the refresh token too, or the session could be
    // renewed.
    expect((await ask('PUT', `${sign}/token`, {}, first.refreshToken)).status).toBe(401);
    expect(await phoneOf(second.token)).toBe(owner);

    const password = digest('Maple2027');
    // Sent without a token: the code from the text message is the proof here.
    await ask('POST', `${foundation}/password/forget`, {
      phone: owner,
      code: await codeFor(owner),
      password,
    });
    expect(await phoneOf(third.token)).toBeUndefined();
    expect((await ask('POST', `${sign}/login`, { mobile: owner, password, imei: 'a' })).body.code).toBe(200);
  });
});

describe('rights', () => {
  test('a vehicle is shown and changed only by whom it was given to', async () => {
    const { token } = await session(owner);
    const accounts = (await ask('GET', '/sim/accounts')).body as {
      phone: string;
      vehicles: { vin: string }[];
    }[];
    // Takes the first vehicle of an account, so a phone passed here must belong to an account that
    // has one.
    const vinOf = (phone: string) => accounts.find((account) => account.phone === phone)!.vehicles[0].vin;
    const info = (vin: string) =>
      ask('GET', `/app/app-vehicle-manager/v2.0/fleet-info/vehicle/mes?vin=${vin}`, undefined, token);
    expect((await info(vinOf(owner))).body.data.vin).toBe(vinOf(owner));
    // This refusal is an HTTP status, unlike the refused sign-ins, which carry their code in the
    // body.
    expect((await info(vinOf('13800000003'))).status).toBe(403);
  });

  test('a control code is replaced only with a text message to the account', async () => {
    const { token } = await session(owner);
    const account = app.cloud.company.byPhone(owner)!;
    const truck = app.cloud.trucks.get(account.currentVin!)!;
    const manager = '/app/app-vehicle-manager/v1.0/vehicle';
    const body = { id: truck.id, servicePwd: '246802' };
    // The new control code alone is refused. The same body with the phone and a fresh code is
    // accepted further down, so the proof is what makes the difference.
    expect((await ask('POST', `${manager}/service-pwd-nocode`, body, token)).body.code).toBe(500);
    const proved = { ...body, phone: owner, phoneCode: await codeFor(owner) };
    expect((await ask('POST', `${manager}/service-pwd`, proved, token)).body.code).toBe(200);
    // Fetched anew from the store, so the check does not depend on the object held above.
    expect(app.cloud.trucks.get(truck.vin)!.controlCode).toBe('246802');
  });

  test('object storage takes a file only with the credentials it gave out', async () => {
    const { token } = await session(owner);
    const { data } = (await ask('GET', `${foundation}/obs/token`, undefined, token)).body;
    // The two uploads differ in the secret key alone, so the 403 can be put down to it.
    const put = (secret: string) =>
      app.inject({
        method: 'PUT',
        url: '/object-storage/app/feedback/ab/photo.png',
        headers: {
          'content-type': 'image/png',
          'x-security-token': data.securityToken,
          'x-access-key': data.access,
          'x-secret-key': secret,
        },
        payload: Buffer.from([1, 2, 3]),
      });
    expect((await put('guess')).statusCode).toBe(403);
    expect((await put(data.secret)).statusCode).toBe(200);
    // What was stored under /object-storage/app/ is read under /static/, with the rest of the path
    // unchanged. Type and bytes must both come back as sent.
    const read = await app.inject('/static/feedback/ab/photo.png');
    expect([read.headers['content-type'], [...read.rawPayload]]).toEqual(['image/png', [1, 2, 3]]);
  });

  test('the players of iPhones are led to the copy of a video that they can play', async () => {
    const url = '/pictures/app-image/clips/check.mp4';
    // Hides the outer helper within this test, because a HEAD reply has no JSON body to parse.
    const ask = (player: string) => app.inject({ method: 'HEAD', url, headers: { 'user-agent': player } });
    const { headers } = await ask(
      'AppleCoreMedia/1.0.0.21A329 (iPhone; U; CPU OS 17_0 like Mac OS X; zh_cn)',
    );
    expect(headers.location).toBe('/pictures/app-image/clips/check.h264.mp4');
    // The redirect is followed by hand to make sure that the copy exists. A browser on the same
    // phone, which does not name itself AppleCoreMedia, gets the original address answered
    // directly.
    expect((await app.inject({ method: 'HEAD', url: String(headers.location) })).statusCode).toBe(200);
    expect((await ask('Mozilla/5.0 (iPhone) AppleWebKit/605.1.15')).statusCode).toBe(200);
  });
});

describe('the desk', () => {
  // Three ways to name one request: under another prefix, in full, and by the end of its path with
  // the method in lower case. All must strike the same address.
  test.each(['GET /app-api/version/check', `GET ${foundation}/version/check`, 'get /version/check'])(
    'a fault strikes as often as asked: %s',
    async (match) => {
      await ask('POST', '/sim/faults', { match, status: 503, times: 2 });
      const seen = [];
      // One after the other, so that the first two use up the fault and the third gets through.
      for (let times = 0; times < 3; times++)
        seen.push((await ask('GET', `${foundation}/version/check`)).status);
      expect(seen).toEqual([503, 503, 200]);
    },
  );

  test('the journal names requests, the kind of their token and unknown addresses, never the token', async () => {
    const { token } = await session(owner);
    await ask('POST', `${foundation}/user/version`, { version: '2.15.0' }, token);
    await ask('GET', '/app/nowhere?x=1');
    const journal = (await ask('GET', '/sim/journal?since=0')).body;
    // An array in toMatchObject must have the same length, so this also shows that requests to the
    // desk, such as opening the session or reading the journal, are not recorded.
    expect(journal).toMatchObject([
      {
        method: 'POST',
        path: `${foundation}/user/version`,
        body: { version: '2.15.0' },
        token: 'access',
        status: 200,
      },
      { method: 'GET', path: '/app/nowhere', query: { x: '1' }, token: 'none', unknown: true, status: 404 },
    ]);
    expect(JSON.stringify(journal)).not.toContain(token);
  });

  test.each([
    [undefined, 200],
    ['http://127.0.0.1:8080', 200],
    ['http://localhost:8080', 200],
    ['https://127.0.0.1:8080.example.com', 403],
    ['http://127.0.0.1:9999', 403],
    // A framed page without rights.
    ['null', 403],
  ])('a page from %s is answered with %i', async (origin, status) => {
    // An origin passes when it is missing or names this machine at the port in the host header.
    // One that merely begins with the same address, or has another port, is refused.
    const headers = { host: '127.0.0.1:8080', ...(origin && { origin }) };
    // %73 is an encoded "s", so the address leads to /sim/reset. The origin must be checked for
    // this spelling as well.
    const reply = await app.inject({ method: 'POST', url: '/%73im/reset', headers });
    expect(reply.statusCode).toBe(status);
  });

  test('without a network the cloud is gone and the desk is not', async () => {
    // Injected requests have no connection that could be cut, so this test needs a real port.
    await app.listen({ port: 0 });
    const { port } = app.server.address() as AddressInfo;
    // Resolves with the status or with the error code and never rejects, so both outcomes can
    // stand in one list. resume() discards the body, which would otherwise stay unread and hold
    // the connection.
    const reach = (path: string) =>
      new Promise((resolve) => {
        const request = http.get({ port, path }, (reply) => resolve(reply.resume().statusCode));
        request.on('error', (error: NodeJS.ErrnoException) => resolve(error.code));
      });
    const check = `${foundation}/version/check`;
    // Leaves the next check without an answer, so that there is an open request when the network
    // goes.
    await ask('POST', '/sim/faults', { match: `GET ${check}`, silent: true });
    const pending = reach(check);
    // Waits until the server has recorded the request. Cutting the network earlier would test a
    // new connection instead of an open one. setImmediate gives the sockets their turn between two
    // looks.
    while (!app.cloud.journal.since(0).length) await new Promise(setImmediate);

    await ask('POST', '/sim/phone', { network: false });
    // The open request and a new one are both cut, while the desk still answers on the same port.
    // Otherwise nobody could switch the network on again.
    expect([await pending, await reach(check), await reach('/sim/phone')]).toEqual([
      'ECONNRESET',
      'ECONNRESET',
      200,
    ]);
    await ask('POST', '/sim/phone', { network: true });
    // Also shows that the silent fault was spent on the first request.
    expect(await reach(check)).toBe(200);
  });

  test('a request that announces JSON and sends nothing is answered', async () => {
    const headers = { 'content-type': 'application/json' };
    // Fastify's own JSON parser answers an empty body of this type with 400, so the cloud has to
    // allow for it. Broken JSON must still be refused.
    const { statusCode } = await app.inject({ method: 'POST', url: '/sim/reset', headers });
    const broken = await app.inject({ method: 'POST', url: '/sim/faults', headers, payload: '{' });
    expect([statusCode, broken.statusCode]).toEqual([200, 400]);
  });

  test('a reset signs everybody out and undoes what was changed', async () => {
    const { token } = await session(owner);
    const vin = app.cloud.company.byPhone(owner)!.currentVin!;
    // Both values differ from those expected after the reset, and reading them back first proves
    // that there is something to undo.
    await ask('PATCH', `/sim/vehicles/${vin}`, { doors: 'open', controlCode: '000000' });
    const truck = (await ask('GET', `/sim/vehicles/${vin}`)).body;
    expect(truck).toMatchObject({ doors: 'open', controlCode: '000000' });
    // Deleting the account makes the reset restore more than a changed field: further down, the
    // same phone must be able to open a session again.
    await ask('DELETE', `${foundation}/user`, undefined, token);
    await ask('POST', '/sim/reset');
    expect(await phoneOf(token)).toBeUndefined();
    expect(await phoneOf((await session(owner)).token)).toBe(owner);
    expect((await ask('GET', `/sim/vehicles/${vin}`)).body).toMatchObject({
      doors: 'close',
      controlCode: '135790',
    });
  });
});

test('the way to a first truck is shown only to whoever has none', async () => {
  const isShown = async (phone?: string) => {
    // Without a phone the token stays undefined, and the request goes out as from somebody not
    // signed in.
    const token = phone && (await session(phone)).token;
    const { body } = await ask('GET', `${foundation}/brand/start`, undefined, token);
    return 'popupPicture' in body.data;
  };
  // Found by its lack of vehicles rather than by number, so the test does not depend on which
  // sample account that is.
  const visitor = app.cloud.company.accounts.find(({ vehicles }) => !vehicles.size)!;
  expect([await isShown(), await isShown(visitor.phone), await isShown(owner)]).toEqual([true, true, false]);
});

test('every subject in the folder of the API answers', () => {
  const files = fs.readdirSync(path.join(__dirname, 'api')).filter((file) => file !== 'index.ts');
  // Compares the default export of each file with the registered parts by identity. A file that
  // was added but not registered is listed by name, as is one without a default export.
  const forgotten = files.filter((file) => !parts.includes(jest.requireActual(`./api/${file}`).default));
  expect(forgotten).toEqual([]);
});

test('every address handed to the starting app leads somewhere', async () => {
  const { token } = await session(owner);
  const paths = [
    '/app/points-mall/v1.0/points/activity',
    '/app/app-vehicle-manager/v1.0/fleet-info/vehicle/detail',
    `${foundation}/recommend/bannerV2`,
    `${foundation}/recommend/list?current=3`,
    `${foundation}/science/list`,
    `${foundation}/brand/banner`,
    `${foundation}/brand/list?current=3`,
  ];
  const replies = await Promise.all([
    ask('GET', `${foundation}/brand/start`),
    ...paths.map((path) => ask('GET', path, undefined, token)),
  ]);
  // Searches the replies as text, so an address is found however deep it lies. Each match runs
  // from http: to the closing quote.
  const addresses = JSON.stringify(replies).match(/http:[^"]+/g) ?? [];
  // Without this the test would pass when no addresses were found at all.
  expect(addresses.length).toBeGreaterThan(5);
  const missing = [];
  for (const address of addresses) {
    // Only the path is requested, within the process, so the host and port in the address do not
    // matter.
    if ((await app.inject(new URL(address).pathname)).statusCode !== 200) missing.push(address);
  }
  expect(missing).toEqual([]);
});

test('every link and picture in an article leads somewhere', async () => {
  const missing = new Set<string>();
  const seen = new Set(['/pages/news/1', '/pages/guides/1', '/pages/honours/1', '/pages/brand/1']);
  // A Set being iterated also visits what is added on the way and ignores what it already holds.
  // The loop therefore walks all pages it discovers and ends even when they link to each other.
  for (const page of seen) {
    const { statusCode, body } = await app.inject(page);
    if (statusCode !== 200) missing.add(page);
    // Pictures and styles have to exist but are not searched for links.
    if (!page.startsWith('/pages/')) continue;
    for (const [, address] of body.matchAll(/(?:href|src)="([^"]+)"/g)) {
      // Resolved against the page it stands on, so relative addresses work too. The query is
      // dropped, which keeps one target from being visited twice.
      seen.add(new URL(address, `http://cloud${page}`).pathname);
    }
    const [, section, number] = page.match(/^\/pages\/(\w+)\/(\d+)$/)!;
    // Tries the following number of the section, from /pages/news/1 to /pages/news/2 and so on.
    // The first number that does not answer ends the section and does not count as missing.
    const next = `/pages/${section}/${Number(number) + 1}`;
    if ((await app.inject(next)).statusCode === 200) seen.add(next);
  }
  // Guards against a walk that found hardly anything and so had nothing to miss.
  expect(seen.size).toBeGreaterThan(60);
  expect([...missing]).toEqual([]);
});

test('an update package can be taken up where it was left', async () => {
  await ask('POST', '/sim/release', { version: 'V9.1.0', forcedUpdate: true });
  const [release] = (await ask('GET', `${foundation}/version/check`)).body.data;
  expect(release).toMatchObject({ version: 'V9.1.0', forcedUpdate: true });
  const { pathname } = new URL(release.url);
  // The expected size of the package, 4194304 bytes. The range then starts at 4194294 and is left
  // open, so it covers the last ten bytes, up to 4194303.
  const all = 4 * 1024 * 1024;
  const rest = await app.inject({ url: pathname, headers: { range: `bytes=${all - 10}-` } });
  // 206 marks a partial reply. A server that ignored the range would send 200 and the whole
  // package, and the app would have to start over.
  expect([rest.statusCode, rest.headers['content-range'], rest.rawPayload.length]).toEqual([
    206,
    `bytes ${all - 10}-${all - 1}/${all}`,
    10,
  ]);
});
