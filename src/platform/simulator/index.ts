import { localCloud, settings } from '../settings';
import type { Unsubscribe } from '../unsubscribe';

/**
 * What the local cloud's desk does to the phone: network off, Bluetooth off, back key, launch message and so on.
 * Only the simulated doors listen, and only in a build that talks to the local cloud.
 */
export interface PhoneEvent {
  kind: string;
  [field: string]: unknown;
}

/** How the desk has set the phone; an event of the kind "state" carries it after each change. */
export interface PhoneState {
  network?: boolean;
  bluetooth?: boolean;
  /** Permissions that the user would refuse when asked. */
  refused?: string[];
  /** Permissions that the user has given in the phone's settings. */
  granted?: string[];
  /** How many people its contacts hold, or that nobody can read them; otherwise a few invented ones. */
  contacts?: number | 'unreadable';
  location?: Record<string, unknown>;
  /** The number of its SIM card. */
  number?: string;
  /** How the carrier behaves when it is asked about that number. */
  carrier?: { possible?: boolean; silent?: boolean; delayMs?: number };
}

const listeners = new Map<string, Set<(event: PhoneEvent) => void>>();
let state: PhoneEvent | undefined;
let socket: WebSocket | undefined;

function connect() {
  if (socket || !localCloud || typeof WebSocket === 'undefined') return;
  socket = new WebSocket(`${settings.devSocketHost.replace(/^http/, 'ws')}/sim/phone/events`);
  socket.onmessage = ({ data }) => {
    const event = JSON.parse(String(data)) as PhoneEvent;
    if (event.kind === 'state') state = event;
    listeners.get(event.kind)?.forEach((listener) => listener(event));
  };
  socket.onclose = () => {
    socket = undefined;
    setTimeout(connect, 3000);
  };
}

export const simulator = {
  available: !!localCloud,

  on(kind: string, listener: (event: PhoneEvent) => void): Unsubscribe {
    const known = listeners.get(kind) ?? new Set();
    listeners.set(kind, known.add(listener));
    // The desk tells its state once; what starts later must know it, too.
    if (kind === 'state' && state) listener(state);
    connect();
    return () => void known.delete(listener);
  },

  phoneState: async (): Promise<PhoneState> => (await simulator.ask<PhoneState>('/sim/phone')) ?? {},

  /** Asks the desk; answers with nothing when it is not there. */
  async ask<T>(path: string, body?: unknown): Promise<T | undefined> {
    if (!localCloud) return undefined;
    try {
      const reply = await fetch(localCloud + path, {
        method: body === undefined ? 'GET' : 'POST',
        ...(body === undefined
          ? {}
          : { headers: { 'Content-Type': 'application/json' }, body: JSON.stringify(body) }),
      });
      return reply.ok ? ((await reply.json()) as T) : undefined;
    } catch {
      return undefined;
    }
  },
};
