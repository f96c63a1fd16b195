import { createKeyEvents } from '@/platform/keyModule/events';

/** The key module with a vehicle behind it that says only what a test lets it say. */
export function createFakeVehicle() {
  const { on, emit } = createKeyEvents();
  const sent: { bytes: number[]; mask: string; type: number }[] = [];
  const fake = {
    on,
    emit,
    sent,
    failure: undefined as Error | undefined,
    commandResponseListener() {},
    sendCommand(bytes: number[], mask: string, type: number) {
      if (fake.failure) throw fake.failure;
      sent.push({ bytes, mask, type });
    },
    /** Answers the last request, or the one with this serial number. */
    reply(status: number, sn?: number) {
      const { bytes } = sent[sent.length - 1];
      const [high, low] = sn === undefined ? bytes.slice(1, 3) : [sn >> 8, sn & 0xff];
      fake.say([0, 0, 0x50, high, low, bytes[3], status]);
    },
    /** Reports its doors: 0 unlocked, 1 locked, 3 invalid. */
    report(driver: number, passenger: number, changes: Record<number, number> = {}) {
      const values = Array.from({ length: 29 }, (_, index) => changes[index] ?? 0);
      fake.say([0, 0, 0x51, 0, 0, 0, ...values.slice(0, 13), driver, passenger, ...values.slice(15)]);
    },
    say: (data: number[], type = 1) => emit('onCommandResponseData', { type, data }),
  };
  return fake;
}

export type FakeVehicle = ReturnType<typeof createFakeVehicle>;
