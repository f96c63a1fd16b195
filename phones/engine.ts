import vm from 'node:vm';
import type { Clock } from './clock';

/** The global object of the phone's engine, which the app's bundle runs in. */
export type Engine = Record<string, any>;

/** What Node's engine has and the phones' lacks. */
const missing = [
  'Array.fromAsync',
  'Array.prototype.toSorted',
  'ArrayBuffer.prototype.resize',
  'ArrayBuffer.prototype.transfer',
  'Atomics',
  'FinalizationRegistry',
  'Iterator',
  'Map.groupBy',
  'Object.groupBy',
  'SharedArrayBuffer',
  'WebAssembly',
  'console',
  ...[
    'difference',
    'intersection',
    'isDisjointFrom',
    'isSubsetOf',
    'isSupersetOf',
    'symmetricDifference',
    'union',
  ].map((name) => `Set.prototype.${name}`),
];

export function createEngine(clock: Clock): Engine {
  const engine: Engine = vm.createContext(vm.constants.DONT_CONTEXTIFY);
  for (const path of missing) {
    const names = path.split('.');
    const last = names.pop()!;
    const owner = names.reduce<Engine | undefined>((object, name) => object?.[name], engine);
    if (owner) delete owner[last];
  }

  engine.Date = run(
    engine,
    `(now) => class Date extends globalThis.Date {
      constructor(...parts) { if (parts.length) super(...parts); else super(now()); }
      static now() { return now(); }
    }`,
  )(() => clock.time);

  const timer =
    (repeats: boolean) =>
    (work: (...values: unknown[]) => void, ms: unknown, ...values: unknown[]) =>
      clock.start(() => work(...values), ms, repeats);
  engine.setTimeout = timer(false);
  engine.setInterval = timer(true);
  engine.requestAnimationFrame = (work: (time: number) => void) =>
    clock.start(() => work(engine.performance.now()), 16);
  engine.clearTimeout = engine.clearInterval = engine.cancelAnimationFrame = (id: number) => clock.stop(id);

  engine.HermesInternal = { hasPromise: () => true, getRuntimeProperties: () => ({}) };
  engine.btoa = btoa;
  engine.atob = atob;
  engine.TextEncoder = TextEncoder;
  return engine;
}

/** What the script comes to. */
export const run = (engine: Engine, script: string, filename = 'native') =>
  vm.runInContext(script, engine, { filename });

/** Plain data as the engine's own, as phones hand it over: the app may copy it, or ask what it is. */
export function handOver(engine: Engine, value: any): any {
  if (Array.isArray(value)) return engine.Array.from(value, (part: unknown) => handOver(engine, part));
  if (!value || Object.getPrototypeOf(value) !== Object.prototype) return value;
  return engine.Object.fromEntries(
    Object.entries(value).map(([name, part]) => [name, handOver(engine, part)]),
  );
}

/** An object of native code, which answers to any name. */
export const hostObject = (get: (name: string) => unknown) =>
  new Proxy({}, { get: (_, name) => get(String(name)), has: () => true });
