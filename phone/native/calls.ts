// Calls into native modules, refused for the same reasons as by the phone (JavaTurboModule.cpp).
import type { NativeCall, Phone } from '../phone';
import type { Kind, Method, Specs } from './specs';
import { messageOf, NativeError, toNative } from './values';

/**
 * What plays a native module: its methods by name, and `constants`. They get what their contract
 * names, which has been checked before the call.
 */
export type NativeModule = Record<string, (...args: never[]) => unknown>;
export type Callback = (...answer: unknown[]) => void;

const shown = (value: unknown): string => {
  if (typeof value === 'string') return `a string (${JSON.stringify(value.slice(0, 80))})`;
  if (typeof value === 'function') return 'a function';
  if (typeof value === 'object' && value) return 'an object';
  return String(value);
};

const isOfKind = (value: unknown, kind: Kind) =>
  kind === 'array' ? Array.isArray(value) : typeof value === kind;

function checkedArguments(name: string, { params }: Method, given: unknown[]): unknown[] {
  if (given.length !== params.length) {
    const expected = `(expected argument count: ${params.length})`;
    throw new NativeError(`${name} called with ${given.length} arguments ${expected}.`);
  }
  return params.map(({ kind, nullable }, index) => {
    const value = given[index] ?? null;
    // Numbers and booleans are no objects in Java; the others arrive as null, which Kotlin refuses.
    if (value === null ? !nullable : !isOfKind(value, kind)) {
      throw new NativeError(
        `Expected argument ${index} of ${name} to be a ${kind}, but got ${shown(value)}`,
      );
    }
    return kind === 'function' ? value : toNative(value);
  });
}

/**
 * A native module as the app sees it: the methods of its contract, checked, on top of `fake`. A
 * method that the fake lacks is reported and does nothing, so that the gap shows.
 */
export function turboModule(
  phone: Phone,
  name: string,
  { methods, emitters }: Specs['modules'][string],
  fake: NativeModule,
): object {
  const { values, handBack, report, runtime } = phone;
  const { world } = runtime;
  const module: Record<string, unknown> = Object.assign(new world.Object());

  /** Callbacks run on the app's own thread. */
  const ready = (value: unknown) =>
    typeof value !== 'function'
      ? value
      : (...answer: unknown[]) => handBack(() => value(...answer.map(values.toApp)));

  for (const [methodName, method] of Object.entries(methods)) {
    const label = `${name}.${methodName}`;
    module[methodName] = (...given: unknown[]) => {
      if (methodName === 'getConstants') return values.toApp(fake.constants?.() ?? {});
      let args: unknown[];
      try {
        args = checkedArguments(label, method, given);
      } catch (error) {
        report('refused call', messageOf(error));
        throw values.toAppError(error);
      }
      phone.calls.push({ at: phone.now(), name: label, args });
      if (!fake[methodName]) report('missing in the phone', label);
      const work = () => fake[methodName]?.(...(args.map(ready) as never[]));
      if (method.returns === 'promise') return values.promise(work, handBack);
      try {
        const result = work();
        return method.returns === 'nothing' ? undefined : values.toApp(result ?? null);
      } catch (error) {
        throw values.toAppError(error);
      }
    };
  }
  // Nothing here ever emits by these.
  for (const emitter of emitters) {
    module[emitter] = () => Object.assign(new world.Object(), { remove() {} });
  }
  return module;
}

/** What the app asked of its stores and of the server since a moment of the phone's clock. */
export function askedSince(calls: NativeCall[], since: number) {
  const count = (names: RegExp) =>
    calls.filter(({ at, name }) => at >= since && names.test(name)).length;
  return {
    keyStoreReads: count(/^ExpoSecureStore\.get/),
    storageReads: count(/^RNCAsyncStorage\.(multiGet|getAllKeys)$/),
    serverCalls: count(/^Networking\.sendRequest$/),
  };
}
