import { setTimeout as wait } from 'node:timers/promises';
import type { Socket } from 'node:net';
import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { Cloud, JournalEntry } from './context';
import { isFromForeignPage } from './desk/foreignPage';
import { apiPath, needsNetwork } from './paths';
import { fail, Refusal } from './reply';

/** Files and pictures are no news: only what the app asks and sends stands in the journal. */
const isJournaled = (path: string) => /^\/(api|app|key-service|object-storage)\//.test(path);

/** What stands before every request: the desk's guard, the phone's network, the journal and the faults asked for. */
export function watchRequests(app: FastifyInstance, { appAddress, phone, journal, faults, sessions }: Cloud) {
  /** The connections whose newest request needed the phone's network. */
  const connections = new Set<Socket>();
  const known = new WeakSet<Socket>();
  const entries = new WeakMap<FastifyRequest, JournalEntry>();

  phone.listen(({ kind, network }) => {
    if (kind === 'state' && network === false) connections.forEach((connection) => connection.destroy());
  });

  app.addHook('onRequest', async (request, reply) => {
    if (request.routeOptions.url?.startsWith('/sim/') && isFromForeignPage(request, appAddress)) {
      throw new Refusal(403, 'The desk answers scripts and the app, no other web page');
    }
    const { socket } = request.raw;
    // Clients reuse a connection: one that now carries a question to the desk is not to be cut.
    if (!needsNetwork(request.url)) return void connections.delete(socket);
    // A request injected by a test came over no line that could be cut.
    if (!('destroy' in socket)) return;
    if (!phone.state.network) {
      reply.hijack();
      socket.destroy();
      return;
    }
    connections.add(socket);
    if (known.has(socket)) return;
    known.add(socket);
    socket.once('close', () => connections.delete(socket));
  });

  app.addHook('preHandler', async (request, reply) => {
    const path = apiPath(request.url);
    if (isJournaled(path)) {
      entries.set(
        request,
        journal.add({
          kind: 'request',
          direction: 'in',
          method: request.method,
          path,
          query: request.query,
          body: Buffer.isBuffer(request.body) ? `${request.body.length} bytes` : request.body,
          token: sessions.kindOf(request.headers.authorization),
        }),
      );
    }
    if (!needsNetwork(path)) return;

    const fault = faults.take(`${request.method} ${path}`);
    if (!fault) return;
    if (fault.silent) {
      reply.hijack();
      return;
    }
    if (fault.delayMs) await wait(fault.delayMs);
    if (fault.status === undefined && fault.body === undefined) return;
    const status = fault.status ?? 200;
    return reply.code(status).send(fault.body ?? fail('服务暂时不可用', status));
  });

  app.addHook('onResponse', async (request, reply) => {
    const entry = entries.get(request);
    if (entry) entry.status = reply.statusCode;
  });

  app.setNotFoundHandler((request, reply) => {
    const { method, url } = request;
    const entry =
      entries.get(request) ?? journal.add({ kind: 'request', direction: 'in', method, path: url });
    entry.unknown = true;
    return reply.code(404).send(fail('没有这个地址', 404));
  });
}
