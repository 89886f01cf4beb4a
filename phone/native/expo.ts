// Expo's global object (expo-modules-core/common/cpp), and how calls reach its native modules.
import { randomUUID } from 'node:crypto';
import type { Phone } from '../phone';
import { expoModules } from './expoModules';
import { messageOf, NativeError, toNative } from './values';

/** The classes of the C++ side, made inside the app's world. */
const CLASSES = `(() => {
  const listeners = new WeakMap();
  const of = (emitter, name) => {
    if (!listeners.has(emitter)) listeners.set(emitter, new Map());
    const all = listeners.get(emitter);
    if (!all.has(name)) all.set(name, []);
    return all.get(name);
  };
  const observe = (emitter, what, name) => {
    for (const one of what) if (typeof emitter[one] === 'function') emitter[one](name);
  };
  class EventEmitter {
    constructor(given) { if (given instanceof EventEmitter) return given; }
    addListener(name, listener) {
      if (typeof listener !== 'function') throw new TypeError('Value is not a function');
      const list = of(this, name);
      list.push(listener);
      if (list.length === 1) observe(this, ['__expo_onStartListeningToEvent', 'startObserving'], name);
      return { remove: () => this.removeListener(name, listener) };
    }
    removeListener(name, listener) {
      const list = of(this, name);
      const at = list.indexOf(listener);
      if (at < 0) return;
      list.splice(at, 1);
      if (!list.length) observe(this, ['__expo_onStopListeningToEvent', 'stopObserving'], name);
    }
    removeAllListeners(name) {
      const had = of(this, name).length;
      of(this, name).length = 0;
      if (had) observe(this, ['__expo_onStopListeningToEvent', 'stopObserving'], name);
    }
    emit(name, ...args) { for (const one of [...of(this, name)]) one.apply(this, args); }
    listenerCount(name) { return of(this, name).length; }
    removeSubscription(subscription) { subscription.remove(); }
  }
  class NativeModule extends EventEmitter {}
  class SharedObject extends EventEmitter { release() {} }
  class SharedRef extends SharedObject {}
  return { EventEmitter, NativeModule, SharedObject, SharedRef };
})()`;

type Class = new () => object;
type Work = (...args: never[]) => unknown;

/** What a native module, or an object that one hands out, has. */
export interface Definition {
  constants?: () => object;
  /** By the Kotlin parameters: "string, record?"; a "?" for those that may be null. */
  functions?: Record<string, [parameters: string, work: Work, how?: 'async']>;
  properties?: Record<string, () => unknown>;
  classes?: Record<string, (...args: never[]) => Definition>;
  /** The configuration that JavaScript reads of each view. */
  views?: Record<string, object>;
}

const FITS: Record<string, (value: unknown) => boolean> = {
  string: (value) => typeof value === 'string',
  number: (value) => typeof value === 'number',
  boolean: (value) => typeof value === 'boolean',
  list: Array.isArray,
  record: (value) => typeof value === 'object',
  any: () => true,
};

function checked(label: string, parameters: string, given: unknown[]): unknown[] {
  const types = parameters ? parameters.split(', ') : [];
  const required = types.findLastIndex((type) => !type.endsWith('?')) + 1;
  if (given.length < required || given.length > types.length) {
    throw new NativeError(`${label} takes ${types.length} arguments, not ${given.length}`);
  }
  return types.map((type, index) => {
    const value = given[index] ?? null;
    const kind = type.replace('?', '');
    if (value === null ? !type.endsWith('?') : !FITS[kind]?.(value)) {
      throw new NativeError(`${label}: argument ${index} is no ${kind} but ${typeof value}`);
    }
    // Objects of native classes cross as they are.
    return kind === 'any' ? value : toNative(value);
  });
}

/** Gives the names of the views that the modules bring. */
export function installExpo(phone: Phone): string[] {
  const { runtime, values, handBack, report } = phone;
  const { world } = runtime;
  const classes = runtime.evaluate(CLASSES) as Record<'NativeModule' | 'SharedObject', Class>;

  function addMembers(target: object, name: string, definition: Definition) {
    const { constants, functions = {}, properties = {}, classes: own = {} } = definition;
    Object.assign(target, values.toApp(constants?.()));
    for (const [key, [parameters, work, how]] of Object.entries(functions)) {
      const label = `${name}.${key}`;
      const call = (given: unknown[]) => {
        let args: unknown[];
        try {
          args = checked(label, parameters, given);
        } catch (error) {
          report('refused call', messageOf(error));
          throw error;
        }
        phone.calls.push({ at: phone.now(), name: label, args });
        return work(...(args as never[]));
      };
      const atOnce = (...given: unknown[]) => {
        try {
          return values.toApp(call(given) ?? null);
        } catch (error) {
          throw values.toAppError(error);
        }
      };
      const later = (...given: unknown[]) => values.promise(() => call(given), handBack);
      Object.assign(target, { [key]: how === 'async' ? later : atOnce });
    }
    for (const [key, read] of Object.entries(properties)) {
      const get = () => values.toApp(read());
      Object.defineProperty(target, key, { enumerable: true, configurable: true, get, set() {} });
    }
    for (const [key, make] of Object.entries(own)) {
      Object.assign(target, { [key]: shared(key, make) });
    }
  }

  /** A class of the app's world whose objects get their members from `make`. */
  const shared = (name: string, make: (...args: never[]) => Definition) =>
    class extends classes.SharedObject {
      constructor(...args: unknown[]) {
        super();
        Object.assign(this, { __expo_shared_object_id__: phone.nextId() });
        addMembers(this, name, make(...(args as never[])));
      }
    };

  const handOut = (name: string, definition: Definition): object => {
    const object = new classes.SharedObject();
    addMembers(object, name, definition);
    return object;
  };

  const definitions = expoModules(phone, handOut);
  const modules = new world.Object();
  for (const [name, definition] of Object.entries(definitions)) {
    const module = Object.assign(new classes.NativeModule(), {
      ViewPrototypes: new world.Object(),
    });
    addMembers(module, name, definition);
    Object.assign(modules, { [name]: module });
  }
  const expo = Object.assign(new world.Object(), classes, { modules });
  addMembers(expo, 'expo', {
    functions: {
      uuidv4: ['', () => randomUUID()],
      getViewConfig: [
        'string, string?',
        (module: string, view: string | null) => definitions[module]?.views?.[view ?? 'default'],
      ],
      reloadAppAsync: ['string', phone.restart, 'async'],
    },
    properties: {
      expoModulesCoreVersion: () => ({ version: '57.0.0', major: 57, minor: 0, patch: 0 }),
      cacheDir: () => 'file:///data/user/0/iq.nuvel.app/cache/',
      documentsDir: () => 'file:///data/user/0/iq.nuvel.app/files/',
    },
  });
  runtime.readOnly('expo', expo);
  return Object.entries(definitions).flatMap(([module, { views = {} }]) =>
    Object.keys(views).map((view) => `ViewManagerAdapter_${module}_${view}`),
  );
}
