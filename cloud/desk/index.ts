/*
 * Registers the routes by which tests and a person at the desk look into the local cloud and steer
 * it. The handlers keep no state of their own: they read and change the parts of the shared
 * `cloud`, so the next request of the app meets the result. What can't be found or understood is
 * thrown as a `Refusal` with its status. What is posted to `/sim/phone` goes through `phone.emit`
 * to whoever listens, the sockets of `/sim/phone/events` included.
 */
import type { CloudPart, Fault } from '../context';
import { lengthenTexts, longMessage } from '../company/longTexts';
import { nameOf, roleOf, samplePasswordDigest } from '../company';
import { samplePassword } from '../company/people';
import { Refusal } from '../reply';
import type { Software } from '../vehicles/software';
import type { Truck } from '../vehicles/types';
import { framePage } from './frame';

/** One of each role; the others are their colleagues. */
const SHOWN_ACCOUNTS = 6;

/** Any of a truck's own fields, or in short its charge in percent, its position and whether the phone is near. */
type TruckChange = Omit<Partial<Truck>, 'software'> & {
  /** Only what differs. */
  software?: Partial<Software>;
  /**
   * In percent; stored as the truck's `soc`.
   */
  charge?: number;
  position?: Pick<Truck, 'longitude' | 'latitude'>;
  /**
   * Stored as `inBluetoothRange`.
   */
  bluetoothRange?: boolean;
};

/** The desk for tests and for trying things out. The app itself uses none of it; only its simulated phone parts do. */
const desk: CloudPart = (app, cloud) => {
  const { trucks, company, journal, faults, texts, sessions, phone, carrier, tasks } = cloud;

  // Many clients announce JSON with every request, one without a body included.
  const parse = app.getDefaultJsonParser('error', 'error');
  // Fastify's own parser answers 400 to an empty body that is announced as JSON. Here such a
  // request reaches its handler without a body, which is why handlers read `body?.`. Anything else
  // goes to the default parser, which with these settings refuses `__proto__` and `constructor`
  // tricks.
  app.addContentTypeParser('application/json', { parseAs: 'string' }, (request, body, done) =>
    body ? parse(request, body as string, done) : done(null),
  );

  app.get('/frame', async (_request, reply) =>
    reply
      .type('text/html; charset=utf-8')
      .send(framePage(cloud.appAddress, company.accounts.slice(0, SHOWN_ACCOUNTS), texts.newest())),
  );

  app.get('/sim/accounts', async () =>
    company.accounts.map((account) => ({
      phone: account.phone,
      // A changed password is known only to whoever changed it.
      password: account.passwordDigest === samplePasswordDigest ? samplePassword : undefined,
      name: nameOf(account),
      role: roleOf(account),
      appIdentity: account.appIdentity,
      vehicles: [...account.vehicles].flatMap(([vin, permission]) => {
        // An account may list a VIN that the fleet doesn't have; the empty array makes `flatMap`
        // leave it out.
        const truck = trucks.get(vin);
        return truck ? [{ vin, plate: truck.plateNumber, controlCode: truck.controlCode, permission }] : [];
      }),
    })),
  );

  // Signs somebody in by phone number alone, without password or code. It looks up with `byPhone`,
  // not `register`, so a mistyped number gets 404 instead of becoming a new visitor.
  app.post<{ Body: { phone: string; lifetimeMs?: number } }>('/sim/session', async ({ body }) => {
    const account = company.byPhone(body?.phone);
    if (!account) throw new Refusal(404, `No account with the phone ${body?.phone}: see GET /sim/accounts`);
    return sessions.open(account.id, body.lifetimeMs);
  });

  app.get<{ Querystring: { phone?: string } }>(
    '/sim/sms',
    async ({ query }) => texts.newest(query.phone) ?? {},
  );

  app.get<{ Params: { vin: string } }>('/sim/vehicles/:vin', async ({ params }) => {
    const truck = trucks.get(params.vin);
    if (!truck) throw new Refusal(404, `No vehicle ${params.vin}`);
    return truck;
  });
  app.patch<{ Params: { vin: string }; Body: TruckChange }>(
    '/sim/vehicles/:vin',
    async ({ params, body }) => {
      const { charge, position, bluetoothRange, software, ...fields } = body ?? {};
      const known = trucks.get(params.vin)?.software;
      // Short names are translated first and plain fields come last, so `{ charge: 40, soc: 50 }`
      // ends as 50. Comparing with `undefined` lets a charge of 0 and a range of `false` through.
      // The given part of `software` is laid over what the truck has, since otherwise the entries
      // not named would be lost.
      const truck = trucks.change(params.vin, {
        ...(charge !== undefined && { soc: charge }),
        ...position,
        ...(software && known && { software: { ...known, ...software } }),
        ...(bluetoothRange !== undefined && { inBluetoothRange: bluetoothRange }),
        ...fields,
      });
      if (!truck) throw new Refusal(404, `No vehicle ${params.vin}`);
      return truck;
    },
  );

  app.post<{ Body: Fault }>('/sim/faults', async ({ body }) => {
    if (typeof body?.match !== 'string') throw new Refusal(400, 'match is "METHOD /path", "socket" or "key"');
    faults.add(body);
    return { done: true };
  });

  // Without `since`, or with one that is not a number, the journal is read from time 0.
  app.get<{ Querystring: { since?: string } }>('/sim/journal', async ({ query }) =>
    journal.since(Number(query.since) || 0),
  );

  app.get('/sim/tasks', async () => tasks.all());
  app.post<{ Body: { orderNo?: string; inMs?: number } }>('/sim/tasks', async ({ body }) => {
    const task = tasks.advance(body?.orderNo, body?.inMs);
    if (!task) throw new Refusal(404, 'No such task that waits or runs: see GET /sim/tasks');
    return task;
  });

  app.post('/sim/carrier-token', async () => carrier.issue());

  app.post('/sim/long-texts', async () => {
    lengthenTexts(cloud);
    for (const { phone } of company.accounts) {
      const payload = { phone, type: 3, tapped: false, ...longMessage };
      await app.inject({ method: 'POST', url: '/sim/messages', payload });
    }
    return { done: true };
  });

  app.post('/sim/reset', async () => {
    cloud.reset();
    return { done: true };
  });

  app.get('/sim/phone', async () => phone.state);
  app.post<{ Body: Record<string, unknown> & { kind?: string } }>('/sim/phone', async ({ body }) => {
    // With a `kind` the body is a passing event and the state stays as it is; without one, its
    // fields are merged into the state, and listeners get the whole of it.
    const { kind, ...fields } = body ?? {};
    if (kind !== undefined) phone.emit({ kind, ...fields });
    else {
      Object.assign(phone.state, fields);
      phone.emit({ kind: 'state', ...phone.state });
    }
    return phone.state;
  });
  app.get('/sim/phone/events', { websocket: true }, (connection) => {
    // Listening starts before the first state is sent, so no change falls between the two. `stop`
    // ends it when the socket closes; otherwise events would still be sent to a dead connection.
    const stop = phone.listen((event) => connection.send(JSON.stringify(event)));
    connection.on('close', stop);
    connection.send(JSON.stringify({ kind: 'state', ...phone.state }));
  });
};
export default desk;
