import type { Unsubscribe } from '@/platform/unsubscribe';

/** One kind of happening that a lower floor reports and upper floors react to. */
export interface AppEvent<T> {
  emit(value: T): void;
  on(listener: (value: T) => void): Unsubscribe;
}

export function createEvent<T = void>(): AppEvent<T> {
  const listeners = new Set<(value: T) => void>();
  return {
    emit: (value) => [...listeners].forEach((listener) => listeners.has(listener) && listener(value)),
    on: (listener) => {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
  };
}
