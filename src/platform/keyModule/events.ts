import type { KeyEvents } from './types';

type Listener = (payload: never) => void;

/** The listeners of a key module's events, by the event's name. */
export function createKeyEvents() {
  const listeners = new Map<keyof KeyEvents, Set<Listener>>();
  return {
    on<E extends keyof KeyEvents>(event: E, listener: (payload: KeyEvents[E]) => void) {
      const known = listeners.get(event) ?? new Set();
      listeners.set(event, known.add(listener));
      return () => void known.delete(listener);
    },
    emit<E extends keyof KeyEvents>(event: E, payload: KeyEvents[E]) {
      for (const listener of [...(listeners.get(event) ?? [])]) listener(payload as never);
    },
  };
}
