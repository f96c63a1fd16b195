import type { Phone, PhoneEvent } from './context';

const atStart = (): Phone['state'] => ({
  network: true,
  bluetooth: true,
  refused: [],
  granted: [],
  number: '13800000001',
});

/** The simulated phone: its state, and the listeners that its simulated parts keep open. */
export function createPhone() {
  const listeners = new Set<(event: PhoneEvent) => void>();
  const phone = {
    state: atStart(),
    emit: (event: PhoneEvent) => listeners.forEach((listener) => listener(event)),
    listen(listener: (event: PhoneEvent) => void) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    reset() {
      phone.state = atStart();
      phone.emit({ kind: 'state', ...phone.state });
    },
  };
  return phone;
}
