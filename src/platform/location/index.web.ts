/*
 * Simulates positioning in the browser: while started, it reports the place every five seconds and
 * whenever the desk moves the phone. The timer doubles as the sign that positioning is running,
 * and the place outlives a stop.
 */
import { permissions } from '../permissions';
import { simulator } from '../simulator';
import { PERMISSION_MISSING, type Geolocation, type PhoneLocation } from './types';

const INTERVAL_MS = 5000;

/** Where the simulated phone lies until the desk moves it: near the sample company's yard. */
const yard: PhoneLocation = {
  errorCode: 0,
  latitude: 30.6586,
  longitude: 104.0648,
  province: '四川省',
  city: '成都市',
  district: '青羊区',
  adCode: '510105',
  name: '栎澄汽车车场',
  address: '四川省成都市青羊区人民南路一段1号',
};

const listeners = new Set<(location: PhoneLocation) => void>();
let place = yard;
let timer: ReturnType<typeof setInterval> | undefined;

async function tell() {
  // Checked for each report, so a withdrawn permission shows in the next one.
  const allowed = simulator.available && (await permissions.check('fineLocation')) === 'granted';
  // Read after the await, because stop may have been called meanwhile.
  if (!timer) return;
  listeners.forEach((listener) => listener(allowed ? place : { errorCode: PERMISSION_MISSING }));
}

const move = (location: unknown) => {
  // Fields that the desk leaves out come from the yard: with coordinates alone, the yard's address
  // stays. No location moves the phone back there.
  place = location ? { ...yard, ...(location as PhoneLocation) } : yard;
  void tell();
};

/** iPhones ask the user when positioning starts; on Android the screens have asked before. */
const asksAtStart = /iPhone|iPad|iPod/.test(navigator.userAgent);

let listening = false;
function listenToDesk() {
  // Every start comes through here; without the flag each would add another pair of handlers.
  if (listening) return;
  listening = true;
  simulator.on('state', ({ location }) => move(location));
  // kind belongs to the message and must not end up in the place.
  simulator.on('location', ({ kind, ...location }) => move(location));
}

export const geolocation: Geolocation = {
  configure() {},
  start() {
    listenToDesk();
    // A second start replaces the timer instead of adding one.
    clearInterval(timer);
    timer = setInterval(() => void tell(), INTERVAL_MS);
    // The first report comes as soon as the permission is settled, not after the first interval.
    void (asksAtStart ? permissions.request(['fineLocation']) : Promise.resolve()).then(tell);
  },
  stop() {
    clearInterval(timer);
    timer = undefined;
  },
  onLocation(listener) {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
};
