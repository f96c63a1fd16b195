import fs from 'node:fs';
import files from '@fastify/static';
import websocket from '@fastify/websocket';
import fastify from 'fastify';
import parts from './api';
import { createCarrier } from './carrier';
import { createCompany } from './company';
import { createMessages } from './company/messages';
import type { Cloud } from './context';
import desk from './desk';
import { createFaults } from './faults';
import { createJournal } from './journal';
import keyService from './keyService';
import { createKeys } from './keyService/keys';
import { createLedger } from './ledger';
import map from './map';
import { createOperateLog } from './operateLog';
import { inFull } from './paths';
import { createPhone } from './phone';
import { Denial, fail, Refusal } from './reply';
import { createSessions } from './sessions';
import socket from './socket';
import { createTasks } from './tasks';
import { createTexts } from './texts';
import { createTrucks } from './vehicles';
import { watchRequests } from './watch';

declare module 'fastify' {
  interface FastifyInstance {
    cloud: Cloud;
  }
}

interface CloudOptions {
  /** The exported browser app; without it only the API answers. */
  appDir?: string;
  /** Where the app itself is served while it is being worked on; `/` then leads to its frame. */
  appOrigin?: string;
  /** How many trucks the sample company has. */
  fleet?: number;
}

/** The sample people need some trucks between them. */
const SMALLEST_FLEET = 12;

export async function createCloud({ appDir, appOrigin, fleet = 60 }: CloudOptions = {}) {
  const app = fastify({ forceCloseConnections: true, bodyLimit: 20 * 1024 * 1024 });
  const trucks = createTrucks({ count: Math.max(fleet, SMALLEST_FLEET) });
  const company = createCompany(trucks);
  const sessions = createSessions();
  const phone = createPhone();
  const journal = createJournal();
  const faults = createFaults();
  const texts = createTexts(phone);
  const carrier = createCarrier(phone);
  const keys = createKeys(company);
  const tasks = createTasks(trucks);
  const ledger = createLedger();
  const messages = createMessages(company, trucks);
  const operateLog = createOperateLog();
  const uploads: Cloud['uploads'] = new Map();
  const resetListeners: (() => void)[] = [];

  const cloud: Cloud = {
    appAddress: appOrigin ?? '/',
    company,
    trucks,
    journal,
    faults,
    phone,
    texts,
    sessions,
    carrier,
    keys,
    tasks,
    ledger,
    messages,
    operateLog,
    uploads,
    accountOf(authorization) {
      const id = sessions.accountId(authorization);
      const account = id === undefined ? undefined : company.accounts.find((known) => known.id === id);
      // A shared key may have run out since, or have been there before its holder first signed in.
      if (account) keys.lendTrucks(account);
      return account;
    },
    requireAccount(request) {
      const account = cloud.accountOf(request.headers.authorization);
      if (!account) throw new Refusal(401, '登录已失效，请重新登录');
      return account;
    },
    requireVehicle(request, vin, level = '1') {
      const account = cloud.requireAccount(request);
      const truck = vin && account.vehicles.get(vin)?.includes(level) ? trucks.get(vin) : undefined;
      if (!truck) throw new Refusal(403, '暂无该车辆的操作权限');
      return truck;
    },
    onReset: (listener) => void resetListeners.push(listener),
    reset() {
      trucks.reset();
      company.reset();
      keys.reset();
      [sessions, journal, faults, texts, tasks, ledger, messages, operateLog, carrier, uploads].forEach(
        (part) => part.clear(),
      );
      phone.reset();
      resetListeners.forEach((listener) => listener());
    },
  };

  app.setErrorHandler<Error & { statusCode?: number }>((error, request, reply) => {
    if (error instanceof Denial) return reply.send(fail(error.message, error.code));
    const status = error.statusCode ?? 500;
    if (status >= 500) console.error(`${request.method} ${request.url}`, error);
    void reply.code(status).send(fail(status < 500 ? error.message : '服务器内部错误', status));
  });

  app.addHook('onClose', async () => tasks.clear());
  await app.register(websocket, {
    options: {
      // An iPhone hangs up on a word that it hasn't sent, and `socket` has put some of its words in another form.
      handleProtocols: (offered, { rawHeaders }) =>
        [...offered].find((word) => rawHeaders.join().includes(word)) ?? false,
    },
    // A browser that went to sleep would not answer a polite goodbye.
    preClose(done) {
      app.websocketServer.clients.forEach((client) => client.terminate());
      app.websocketServer.close(() => done());
    },
  });
  app.addHook('onRoute', (route) => void (route.url = inFull(route.url)));
  watchRequests(app, cloud);
  for (const part of [desk, socket, keyService, map, ...parts])
    await app.register(async (scope) => part(scope, cloud));
  if (appOrigin) app.get('/', (request, reply) => reply.redirect('/frame'));
  else if (appDir && fs.existsSync(appDir)) await app.register(files, { root: appDir, wildcard: false });
  app.decorate('cloud', cloud);
  return app;
}
