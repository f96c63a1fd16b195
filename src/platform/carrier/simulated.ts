import { simulator } from '../simulator';
import type { Carrier, CarrierEvent, CarrierView } from './types';

/** What the carrier's page shows while it is open. */
export interface SimulatedPageState {
  number: string;
  config: Record<string, any>;
  views: CarrierView[];
}

const INITIALISED = 8000;
const PAGE_SHOWN = 2;
const TOKEN = 6000;
const CLOSED_BY_USER = 6002;
const NO_TOKEN = 6001;

const eventListeners = new Set<(event: CarrierEvent) => void>();
const uncheckedListeners = new Set<() => void>();
const pageListeners = new Set<() => void>();
let page: SimulatedPageState | undefined;
let next: Pick<SimulatedPageState, 'config' | 'views'> = { config: {}, views: [] };

const report = (code: number, content = '') =>
  [...eventListeners].forEach((listener) => listener({ code, content }));

function show(shown: SimulatedPageState | undefined) {
  page = shown;
  pageListeners.forEach((listener) => listener());
}

async function askPhone() {
  const { carrier = {}, number = '', network } = await simulator.phoneState();
  const { silent, delayMs = 0, possible = true } = carrier;
  if (silent) await new Promise(() => {});
  if (delayMs) await new Promise((resolve) => setTimeout(resolve, delayMs));
  // The carrier knows a phone only over its own network.
  return { number, possible: possible && network !== false };
}

async function vouch() {
  const issued = await simulator.ask<{ token: string }>('/sim/carrier-token', {});
  report(issued ? TOKEN : NO_TOKEN, issued?.token);
}

simulator.on('carrier', ({ code, content }) => {
  if (Number(code) === TOKEN && !content) void vouch();
  else report(Number(code), String(content ?? ''));
});

/** The page's own side: what is on it, and what its user does. */
export const simulatedPage = {
  current: () => page,
  subscribe(listener: () => void) {
    pageListeners.add(listener);
    return () => void pageListeners.delete(listener);
  },
  signIn: vouch,
  signInUnchecked: () => uncheckedListeners.forEach((listener) => listener()),
  back() {
    show(undefined);
    report(CLOSED_BY_USER);
  },
};

export const simulatedCarrier: Carrier = {
  init: async () => {
    await askPhone();
    return INITIALISED;
  },
  isInitialised: async () => true,
  isPossible: async () => (await askPhone()).possible,
  preLogin: async () => {},
  setPage: (config, views) => void (next = { config, views }),
  openPage: () =>
    void askPhone().then(({ number }) => {
      show({ ...next, number });
      report(PAGE_SHOWN);
    }),
  closePage: () => show(undefined),
  onPageEvent(listener) {
    eventListeners.add(listener);
    return () => void eventListeners.delete(listener);
  },
  onUnchecked(listener) {
    uncheckedListeners.add(listener);
    return () => void uncheckedListeners.delete(listener);
  },
};
