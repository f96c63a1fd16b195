import { handOver, hostObject } from '../engine';
import { shown, wrongCall } from '../kinds';
import type { NativeModule } from '../packages/reactNative';
import type { Phone } from '../phone';
import { answersOf } from './answers';

/** React Native's native modules, as the packages describe them; without an answer of its own a function says nothing. */
export function installModules(phone: Phone, described: Record<string, NativeModule>) {
  const { engine, clock, fault, platform } = phone;
  const answers = answersOf(phone);
  const modules = new Map<string, object>();
  const give = (value: unknown) => handOver(engine, value);
  const listener = (value: unknown) =>
    typeof value === 'function' ? (...answer: unknown[]) => value(...answer.map(give)) : value;

  const make = (module: string, { functions, events }: NativeModule) => {
    const members: Record<string, unknown> = {};
    for (const event of events) members[event] = () => ({ remove() {} });
    for (const [name, { parameters = [], isAsync, nothing }] of Object.entries(functions)) {
      members[name] = (...values: unknown[]) => {
        // Java's functions want them all, also those that may be left out.
        const isShort =
          platform === 'android' && !module.endsWith('Cxx') && values.length < parameters.length;
        const reason = isShort ? 'too few arguments' : wrongCall(parameters, values);
        if (reason) fault(`${module}.${name}(${values.map(shown).join(', ')}): ${reason}`);
        const own = answers[`${module}.${name}`];
        const answer = () => (own ? own(...values.map(listener)) : nothing);
        if (!isAsync) return give(answer());
        // Native code answers from a thread of its own.
        return new engine.Promise((resolve: (value: unknown) => void, reject: (error: unknown) => void) =>
          clock.start(() => void Promise.resolve(answer()).then(give).then(resolve, reject), 1),
        );
      };
    }
    return members;
  };

  engine.nativeModuleProxy = hostObject((name) => {
    if (!modules.has(name) && described[name]) modules.set(name, give(make(name, described[name])));
    return modules.get(name) ?? null;
  });
}
