/*
 * Builds the `engine.expo` object through which the app reaches Expo's native modules. A module is
 * made on first access from its described functions, properties, classes and views. A call has its
 * arguments checked, then runs the entry of the answer table under `Name.member`, and its result
 * passes through `handOver` into the engine; where there is no entry, the app gets null. Modules
 * and shared objects are emitters, whose listeners lie in one WeakMap keyed by the object itself.
 */
import { handOver, hostObject } from '../engine';
import { shown, wrongCall, type NativeFunction, type Parameter } from '../kinds';
import type { ExpoObject } from '../packages/expo';
import type { Phone } from '../phone';
import { expoAnswersOf } from './expoAnswers';

type Listener = (...values: unknown[]) => void;

/** Listeners are kept beside the objects: the app sees every property of these. */
const heard = new WeakMap<object, Map<string, Set<Listener>>>();
/**
 * Creates what is missing, so callers get a set even for an event that nobody has listened to yet.
 */
function listenersOf(emitter: object, event: string) {
  const events = heard.get(emitter) ?? new Map<string, Set<Listener>>();
  heard.set(emitter, events);
  if (!events.has(event)) events.set(event, new Set());
  return events.get(event)!;
}

class EventEmitter {
  /**
   * A set holds a function once: adding the same listener twice calls it once, and removing either
   * subscription ends both.
   */
  addListener(event: string, listener: Listener) {
    listenersOf(this, event).add(listener);
    return { remove: () => this.removeListener(event, listener) };
  }
  removeListener(event: string, listener: Listener) {
    listenersOf(this, event).delete(listener);
  }
  removeAllListeners(event: string) {
    listenersOf(this, event).clear();
  }
  emit(event: string, ...values: unknown[]) {
    // The set is walked live, so a listener removed during the round before its turn is not
    // called, and one added during it still is.
    for (const listener of listenersOf(this, event)) listener.apply(this, values);
  }
  listenerCount(event: string) {
    return listenersOf(this, event).size;
  }
}
class NativeModule extends EventEmitter {}
class SharedObject extends EventEmitter {
  release() {}
}
class SharedRef extends SharedObject {}

/** Expo's native modules and their classes, as the packages define them. */
export function installExpo(phone: Phone, described: Record<string, ExpoObject>) {
  const { engine, clock, fault } = phone;
  const answers = expoAnswersOf(phone);

  const check = (name: string, parameters: Parameter[] | undefined, values: unknown[]) => {
    const reason = parameters && wrongCall(parameters, values);
    if (reason) fault(`${name}(${values.map(shown).join(', ')}): ${reason}`);
  };
  // The inner function is no arrow because answers need `this`, the object the app called, to find
  // state such as a file's path.
  const functionOf = (name: string, { parameters, isAsync }: NativeFunction) =>
    function (this: unknown, ...values: unknown[]) {
      check(name, parameters, values);
      const answer = () => answers[name]?.apply(this, values) ?? null;
      if (!isAsync) return handOver(engine, answer());
      // Arguments were checked at the call, but the answer runs only once the phone's clock gets
      // there. The promise is the engine's own, not Node's.
      return new engine.Promise((resolve: Listener, reject: Listener) =>
        clock.start(() => {
          // Running the answer inside `then` turns an error it throws at once into a rejection.
          const given = Promise.resolve().then(answer);
          void given.then((value) => resolve(handOver(engine, value)), reject);
        }, 1),
      );
    };
  const fill = (object: object, name: string, { functions, properties }: ExpoObject) => {
    for (const [key, each] of Object.entries(functions)) {
      Object.defineProperty(object, key, { value: functionOf(`${name}.${key}`, each), writable: true });
    }
    for (const key of properties) {
      Object.defineProperty(object, key, {
        configurable: true,
        // Read anew each time, so a file's `size` follows what has been downloaded since.
        get() {
          return handOver(engine, answers[`${name}.${key}`]?.call(this) ?? null);
        },
        // Swallows assignments; with a getter alone they would throw in strict code.
        set() {},
      });
    }
  };
  const classOf = (name: string, { made, statics, ...members }: ExpoObject) => {
    const Made = class extends SharedObject {
      constructor(...values: unknown[]) {
        super();
        check(`new ${name}`, made, values);
        answers[name]?.apply(this, values);
      }
    };
    fill(Made.prototype, name, { made, statics, ...members });
    // Statics share the key pattern of the prototype's methods, so a static and a method of the
    // same name get the same answer.
    fill(Made, name, { ...members, statics, functions: statics, properties: [] });
    return Made;
  };

  const modules = new Map<string, object>();
  const make = (name: string, definition: ExpoObject) => {
    const module = new NativeModule();
    fill(module, name, definition);
    // Classes are named without their module: the key is `FileSystemFile.move`, with no module in
    // front.
    const classes = Object.entries(definition.classes).map(([key, each]) => [key, classOf(key, each)]);
    const prototypes = definition.views.flatMap((view) => [
      [name, {}],
      [`${name}_${view.name}`, {}],
    ]);
    return Object.assign(module, Object.fromEntries(classes), {
      ViewPrototypes: Object.fromEntries(prototypes),
    });
  };

  engine.expo = {
    EventEmitter,
    NativeModule,
    SharedObject,
    SharedRef,
    modules: hostObject((name) => {
      // Kept after the first access, since listeners hang on the object's identity. Undescribed
      // names give undefined.
      if (!modules.has(name) && described[name]) modules.set(name, make(name, described[name]));
      return modules.get(name);
    }),
    // Without a name the module's first view counts. An event `onLoad` is listed as `topLoad` with
    // `onLoad` as its registration name.
    getViewConfig(module: string, name?: string) {
      const views = described[module]?.views ?? [];
      const view = name ? views.find((each) => each.name === name) : views[0];
      if (!view) return null;
      return {
        validAttributes: Object.fromEntries(Object.keys(view.takes).map((prop) => [prop, true])),
        directEventTypes: Object.fromEntries(
          view.events.map((event) => [event.replace(/^on/, 'top'), { registrationName: event }]),
        ),
      };
    },
    uuidv4: () => crypto.randomUUID(),
  };
}
