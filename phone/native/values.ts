// What may cross between the app's code and the phone's native side, and what it becomes there.
import type { World } from './runtime';

/** What native code refuses, in its own words. */
export class NativeError extends Error {
  constructor(
    message: string,
    readonly code?: string,
  ) {
    super(message);
  }
}

export const messageOf = (error: unknown): string =>
  // Errors of the app's world are no `Error` here.
  String((error as Error | undefined)?.message ?? error);

/**
 * The value as the native side gets it: plain data. Throws what the phone throws (JSIDynamic.cpp):
 * functions become null inside of objects and are refused elsewhere, as are symbols and big integers.
 */
export function toNative(value: unknown): unknown {
  switch (typeof value) {
    case 'undefined':
      return null;
    case 'function':
      throw new NativeError('JS Functions are not convertible to dynamic');
    case 'bigint':
      throw new NativeError('JS BigInts are not convertible to dynamic');
    case 'symbol':
      throw new NativeError('JS Symbols are not convertible to dynamic');
    case 'object':
      if (value === null) return null;
      return Array.isArray(value) ? Array.from(value, toNative) : recordToNative(value);
    default:
      return value;
  }
}

export function recordToNative(given: object): Record<string, unknown> {
  const copy: Record<string, unknown> = {};
  // Inherited members cross, too.
  for (const key in given) {
    const inner = (given as Record<string, unknown>)[key];
    if (inner !== undefined) copy[key] = typeof inner === 'function' ? null : toNative(inner);
  }
  return copy;
}

/** Makes values of the app's own world, so that its `instanceof` and `constructor` checks hold. */
export function createValues(world: World) {
  function toApp<T>(value: T): T;
  function toApp(value: unknown): unknown {
    if (value === null || typeof value !== 'object') return value;
    // Made in the app's world already, such as a shared object.
    if (value instanceof world.Object) return value;
    if (Array.isArray(value)) {
      return world.Array.from(value, (inner) => toApp(inner) ?? null);
    }
    const copy = new world.Object() as Record<string, unknown>;
    for (const [key, inner] of Object.entries(value)) copy[key] = toApp(inner) ?? null;
    return copy;
  }

  function toAppError(error: unknown): Error {
    const { code } = (error ?? {}) as { code?: string };
    return Object.assign(new world.Error(messageOf(error)), code && { code });
  }

  return {
    toApp,
    toAppError,
    /** A promise of the app's world, settled by native work; `later` puts the answer on its thread. */
    promise: (work: () => unknown, later: (work: () => void) => void): Promise<unknown> =>
      new world.Promise((resolve, reject) => {
        Promise.resolve()
          .then(work)
          .then(
            (answer) => later(() => resolve(toApp(answer) ?? null)),
            (error) => later(() => reject(toAppError(error))),
          );
      }),
  };
}
