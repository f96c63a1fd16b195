import type { WebSocket } from '@fastify/websocket';
import type { FastifyRequest } from 'fastify';
import type { RemoteControlData, RemoteControlResult, SocketTaskMessage } from '@/api/vehicleSocket';
import { nameOf } from './company';
import type { Account, Cloud, CloudPart, Fault } from './context';
import { obey } from './vehicles/commands';
import { liveEntry, statusEntries, tireEntry } from './vehicles/live';
import { INSTALLING, isInstalling } from './vehicles/software';
import type { Truck } from './vehicles/types';

const PATH = '/app-socket/app-ws';
const ANSWER_MS = 600;
/** A truck that sleeps or was asked to wake needs a while. */
const WAKE_MS = 4000;
const LIVE_MS = 10000;
/** A little longer than the app counts on, so that its last second is good. */
const CODE_VERIFIED_MS = 310000;

/** How a command ended. */
const DONE = 3;
const FAILED = 4;
const UNANSWERED = 1;

const Refused = {
  /** Wrong, or missing and not entered for this truck lately: the app then asks for it again. */
  controlCode: 10601,
  offline: 10603,
  noRight: 10604,
  installing: 10605,
  notOffered: 10609,
  statusUnknown: 10606,
  vehicle: 10700,
} as const;

/** Phones send the sub-protocols as they are, browsers as single words. */
const protocolsOf = ({ headers }: FastifyRequest) =>
  String(headers['sec-websocket-protocol'] ?? '')
    .split(',')
    .map((protocol) => decodeURIComponent(protocol.trim()));

const bearerOf = (request: FastifyRequest) =>
  protocolsOf(request).find((protocol) => protocol.startsWith('Bearer '));

interface Command {
  vin: string;
  type: string;
  param: Record<string, any>;
  password?: string;
  /** Where the phone is. */
  location?: string;
}

/** What happens after a while, unless all of it is called off. */
function createAgenda() {
  const timers = new Set<ReturnType<typeof setTimeout>>();
  return {
    later(ms: number, work: () => void) {
      const timer = setTimeout(() => {
        timers.delete(timer);
        work();
      }, ms);
      timers.add(timer);
    },
    clear() {
      timers.forEach(clearTimeout);
      timers.clear();
    },
  };
}

interface Shared {
  verified: VerifiedCodes;
  /** What trucks were told to do: they do it also when the phone's line has gone meanwhile. */
  orders: ReturnType<typeof createAgenda>;
}

/**
 * The line of one phone: what it asks is answered here, and what it watches is sent by itself. No answer names its
 * vehicle.
 */
function serve(
  cloud: Cloud,
  { verified, orders }: Shared,
  connection: WebSocket,
  bearer: string | undefined,
) {
  const { trucks, journal, faults, operateLog } = cloud;
  const answers = createAgenda();
  let watched: string[] = [];
  let lastLive = '';
  let lastTires = '';

  function send(message: object | string) {
    const text = typeof message === 'string' ? message : JSON.stringify(message);
    journal.add({ kind: 'socket', direction: 'out', frame: message });
    connection.send(text);
  }

  /**
   * Answers as the desk wants the next answer of this kind: late, several times, with another content or never.
   * A message that is made only then tells the truck's state of that moment. `carryOut` is what the truck does just
   * before it reports success, so never when the desk makes it fail. Gives how a command ends, as far as anybody will
   * hear of it.
   */
  function answer(
    kind: string,
    message: RemoteControlResult | (() => RemoteControlResult),
    ms = ANSWER_MS,
    carryOut?: () => void,
  ) {
    const fault = faults.take(kind);
    if (fault?.silent) return undefined;
    const { body, status, copies = 1, delayMs = ms }: Partial<Fault> = fault ?? {};
    const other = typeof body === 'string' ? {} : (body as Partial<RemoteControlResult> | undefined);
    const changed = () => {
      const own = typeof message === 'function' ? message() : message;
      const data = { ...own.data, ...other?.data };
      return {
        ...own,
        ...(data.result === FAILED && { msg: '车辆未能执行该操作' }),
        ...(status ? { code: status, msg: status === 200 ? own.msg : '操作未被接受' } : {}),
        ...other,
        data,
      };
    };
    const { code, data } = changed();
    if (carryOut && code === 200 && data.result === DONE) {
      orders.later(Math.max(delayMs - 1, 0), carryOut);
    }
    answers.later(delayMs, () => {
      for (let copy = 0; copy < Number(copies); copy++) send(typeof body === 'string' ? body : changed());
    });
    return code === 200 ? data.result : FAILED;
  }

  const sees = (account: Account, vin: string) => account.vehicles.get(vin)?.includes('1');

  /** The watched trucks that the user still sees: a right may have ended since he asked. */
  function inSight() {
    const account = cloud.accountOf(bearer);
    return watched.flatMap((vin) => (account && sees(account, vin) && trucks.get(vin)) || []);
  }

  const statusOf = (truck: Truck): RemoteControlResult => {
    const data = { method: 'query' } as const;
    if (!truck.online || truck.asleep) {
      return { code: Refused.statusUnknown, msg: '车辆状态未加载', method: 'query', data };
    }
    return { code: 200, msg: '成功', method: 'query', data: { ...data, params: statusEntries(truck) } };
  };

  function sendLive() {
    const shown = inSight().map(liveEntry);
    const news = JSON.stringify(
      shown.map(({ location, ...entry }) => [entry, { ...location, timestamp: '' }]),
    );
    if (!shown.length || news === lastLive) return;
    lastLive = news;
    send({ method: 'real_location', dataType: 'vehicle', data: shown });
  }

  function sendTires() {
    const tires = inSight().map(tireEntry);
    const news = JSON.stringify(tires.map(({ vin, tirePressure }) => [vin, tirePressure]));
    if (!tires.length || news === lastTires) return;
    lastTires = news;
    send({ method: 'real_location', dataType: 'tire', data: tires });
  }

  function watch(account: Account, vins: string[]) {
    watched = vins.filter((vin) => sees(account, vin));
    lastLive = lastTires = '';
    sendLive();
    sendTires();
  }

  function refusalOf(
    account: Account,
    truck: Truck,
    password: string | undefined,
  ): [number, string] | undefined {
    if (!account.vehicles.get(truck.vin)?.includes('3')) return [Refused.noRight, '暂无控车权限'];
    if (password !== undefined && password !== truck.controlCode)
      return [Refused.controlCode, '控车密码错误'];
    if (password === undefined && !verified.has(account, truck))
      return [Refused.controlCode, '请输入控车密码'];
    if (!truck.online) return [Refused.offline, '车辆离线，请稍后重试'];
    if (isInstalling(truck)) return [Refused.installing, INSTALLING];
    return undefined;
  }

  function operate(account: Account, { vin, type, param, password, location }: Command) {
    const truck = trucks.get(vin);
    const data: RemoteControlData = { method: 'operate', type, param };
    const log = (status: number = UNANSWERED) => {
      if (!truck || !sees(account, vin)) return;
      const { plateNumber } = truck;
      operateLog.add({
        vin,
        plateNumber,
        get username() {
          return nameOf(account);
        },
        type,
        param,
        time: Date.now(),
        address: location,
        status,
      });
    };
    const refuse = ([code, msg]: [number, string]) =>
      log(answer('socket', { code, msg, method: 'operate', data: { ...data, ...param } }));
    if (!truck) return refuse([Refused.noRight, '暂无控车权限']);
    const refusal = refusalOf(account, truck, password);
    if (refusal) return refuse(refusal);
    if (password) verified.add(account, truck);

    const changes = obey(truck, type, param);
    if (!changes) return refuse([Refused.notOffered, '当前车辆不支持该操作']);
    if (typeof changes === 'string') return refuse([Refused.vehicle, changes]);
    const outcome = { ...data, result: truck.refuses ? FAILED : DONE, tip: true, checkPwd: !!password };
    log(
      answer(
        'socket',
        { code: 200, msg: '成功', method: 'operate', data: outcome },
        truck.asleep ? WAKE_MS : ANSWER_MS,
        () => trucks.change(vin, { ...changes, asleep: false }),
      ),
    );
  }

  function receive(text: string) {
    const message = JSON.parse(text) as SocketTaskMessage;
    journal.add({ kind: 'socket', direction: 'in', frame: message, text });
    const account = cloud.accountOf(bearer);
    if (!account) return connection.close(4401, '登录已失效');

    if (message.method === 'monitorService.real_location') return watch(account, message.vins);
    if (message.method === 'vehicleSocketService.query') {
      const truck = sees(account, message.vin) && trucks.get(message.vin);
      return truck && answer('socket query', () => statusOf(truck));
    }
    if (message.type !== 'heart') operate(account, message);
  }

  connection.on('message', (raw: Buffer) => {
    try {
      receive(raw.toString());
    } catch (error) {
      journal.add({ kind: 'socket', direction: 'in', unreadable: String(error) });
    }
  });

  const live = setInterval(sendLive, LIVE_MS);
  const stopWatching = trucks.onChange((truck) => {
    if (!inSight().includes(truck)) return;
    sendLive();
    sendTires();
    send(statusOf(truck));
  });
  connection.on('close', () => {
    clearInterval(live);
    answers.clear();
    stopWatching();
  });
}

/** Who has lately entered which truck's control code. */
function createVerifiedCodes({ onReset }: Cloud) {
  const times = new Map<string, number>();
  onReset(() => times.clear());
  const keyOf = ({ id }: Account, { vin, controlCode }: Truck) => `${id} ${vin} ${controlCode}`;
  return {
    add: (account: Account, truck: Truck) => void times.set(keyOf(account, truck), Date.now()),
    has: (account: Account, truck: Truck) =>
      Date.now() - (times.get(keyOf(account, truck)) ?? 0) < CODE_VERIFIED_MS,
  };
}

type VerifiedCodes = ReturnType<typeof createVerifiedCodes>;

const socket: CloudPart = (app, cloud) => {
  const orders = createAgenda();
  const shared: Shared = { verified: createVerifiedCodes(cloud), orders };
  cloud.onReset(orders.clear);
  app.addHook('onClose', async () => orders.clear());

  // A phone's "Bearer …" is no single word, which the WebSocket server would refuse.
  app.server.prependListener('upgrade', ({ url, headers }) => {
    const protocols = headers['sec-websocket-protocol'];
    if (!url?.startsWith(PATH) || !protocols) return;
    headers['sec-websocket-protocol'] = protocols
      .split(',')
      .map((protocol) => encodeURIComponent(decodeURIComponent(protocol.trim())))
      .filter(Boolean)
      .join(',');
  });

  app.get(
    PATH,
    {
      websocket: true,
      preValidation: async (request, reply) => {
        if (!cloud.accountOf(bearerOf(request))) return reply.code(401).send();
      },
    },
    (connection, request) => serve(cloud, shared, connection, bearerOf(request)),
  );
};
export default socket;
