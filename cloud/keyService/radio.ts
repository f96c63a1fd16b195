import { setTimeout as wait } from 'node:timers/promises';
import type { CloudPart } from '../context';
import { answerFrame, Outcome, statusReport } from '../vehicles/bluetooth';
import { isInForce } from './keys';

interface LinkRequest {
  vin: string;
  dkId: string;
  ticket: string;
}

interface Command {
  vin: string;
  dkId: string;
  instruction: number[];
  permissionMask: string;
  type: number;
}

/** Every key may wake the vehicle and ask for its state. */
const FREE = '0000';
/** The type of a command, its answer and the truck's own reports. */
const CONTROL = 1;

/**
 * The air between the phone and the trucks: a truck takes only a phone that is near and proves its key, and
 * nothing here needs a network.
 */
const radio: CloudPart = (app, cloud) => {
  const { trucks, phone, faults, journal, keys } = cloud;
  /** The keys that phones are connected with, and their trucks. */
  const linked = new Map<string, string>();
  const near = new Map(trucks.all().map(({ vin, inBluetoothRange }) => [vin, inBluetoothRange]));

  const tell = (event: object) => phone.emit({ kind: 'key', ...event });

  const send = (dkId: string, type: number, frame: Iterable<number>) =>
    tell({ dkId, event: 'onCommandResponseData', payload: { type, data: [...frame] } });

  /** A key that has ended takes its connection along. */
  function drop(dkId: string) {
    if (linked.delete(dkId)) tell({ dkId, near: false });
  }
  function isLinked(dkId: string, vin: string) {
    const key = keys.get(dkId);
    if (!key || !isInForce(key)) drop(dkId);
    return linked.get(dkId) === vin;
  }
  const linksTo = (vin: string) => [...linked.keys()].filter((dkId) => isLinked(dkId, vin));

  trucks.onChange((truck) => {
    const { vin, inBluetoothRange } = truck;
    // The truck reports every change to the linked phones, whoever made it, after it has answered the command.
    const phones = linksTo(vin);
    if (phones.length) {
      const report = statusReport(truck);
      setImmediate(() => phones.forEach((dkId) => send(dkId, CONTROL, report)));
    }
    if (near.get(vin) === inBluetoothRange) return;
    near.set(vin, inBluetoothRange);
    if (!inBluetoothRange) phones.forEach((dkId) => linked.delete(dkId));
    tell({ vin, near: inBluetoothRange });
  });
  phone.listen(({ kind, bluetooth }) => {
    if (kind === 'state' && !bluetooth) linked.clear();
  });
  keys.onEnd(drop);
  cloud.onReset(() => linked.clear());

  /** What the desk asked to go wrong with the next link ("key link") or command ("key"). */
  async function disturbance(happening: string) {
    const fault = faults.take(happening);
    if (fault?.delayMs) await wait(fault.delayMs);
    return fault;
  }

  app.post<{ Body: LinkRequest }>('/sim/key/link', async ({ body: { vin, dkId, ticket } }) => {
    if (!phone.state.bluetooth || !trucks.get(vin)?.inBluetoothRange) return { linked: false };
    const fault = await disturbance('key link');
    if (fault?.silent) return { linked: false };
    if (fault?.status) {
      return { linked: false, refused: '车辆拒绝连接，请稍后重试' };
    }
    const key = keys.get(dkId);
    if (!key || key.vin !== vin || key.ticket !== ticket || !isInForce(key)) {
      return { linked: false, refused: '钥匙已失效，请重新下载' };
    }
    linked.set(dkId, vin);
    journal.add({ kind: 'key', direction: 'in', event: 'link', vin });
    return { linked: true };
  });

  app.post<{ Body: { vin: string; dkId: string } }>('/sim/key/unlink', async ({ body: { vin, dkId } }) => {
    linked.delete(dkId);
    journal.add({ kind: 'key', direction: 'in', event: 'unlink', vin });
    return { linked: false };
  });

  app.post<{ Body: Command }>('/sim/key/command', async ({ body }) => {
    const { vin, dkId, instruction, permissionMask, type } = body;
    if (!isLinked(dkId, vin)) return { permitted: true, linked: false };
    const isFree = permissionMask === FREE;
    const permissions = keys.get(dkId)?.permissionList ?? [];
    const permitted =
      isFree || permissions.some((permission) => permission.permissionMask === permissionMask);
    if (!permitted) return { permitted };

    journal.add({ kind: 'bluetooth', direction: 'in', vin, bytes: instruction, permissionMask });
    const fault = isFree ? undefined : await disturbance('key');
    // The phone's module waits for the truck; a request left open would hold up the app's others.
    if (fault?.silent) return { permitted, answered: false };
    const outcome = fault?.status && fault.status > 0xff ? Outcome.Fail : fault?.status;
    const { reply = [] } = answerFrame(cloud, vin, Uint8Array.from(instruction), outcome);
    const frames = Array.isArray(fault?.body) ? [fault.body] : reply;
    for (let copy = 0; copy < Number(fault?.copies ?? 1); copy++) {
      frames.forEach((frame) => send(dkId, type, frame));
    }
    return { permitted };
  });
};
export default radio;
