// The JavaScript engine's world as React Native sets it up before the app's bundle is run
// (ReactInstance.cpp, TimerManager.cpp).
import vm from 'node:vm';
import { createScheduler } from './scheduler';

/** What Node's engine has and the phone's (Hermes) has not: code that needs it would fail there. */
const NOT_IN_HERMES = [
  'SharedArrayBuffer',
  'Atomics',
  'WebAssembly',
  'console',
  'Iterator',
  'FinalizationRegistry',
];
const NOT_IN_HERMES_INTL = [
  'DisplayNames',
  'DurationFormat',
  'ListFormat',
  'Locale',
  'PluralRules',
  'RelativeTimeFormat',
  'Segmenter',
];

/** The one encoding class that Hermes brings itself. */
const TEXT_ENCODER = `globalThis.TextEncoder = class TextEncoder {
  get encoding() { return 'utf-8'; }
  encode(text = '') {
    const bytes = [];
    for (const char of String(text)) {
      let code = char.codePointAt(0);
      if (code >= 0xd800 && code <= 0xdfff) code = 0xfffd;
      if (code < 0x80) bytes.push(code);
      else if (code < 0x800) bytes.push(0xc0 | (code >> 6), 0x80 | (code & 63));
      else if (code < 0x10000) bytes.push(0xe0 | (code >> 12), 0x80 | ((code >> 6) & 63), 0x80 | (code & 63));
      else bytes.push(0xf0 | (code >> 18), 0x80 | ((code >> 12) & 63), 0x80 | ((code >> 6) & 63), 0x80 | (code & 63));
    }
    return new Uint8Array(bytes);
  }
}`;

/** The phone's clock can be put forward. Gives the function that does it. */
const MOVABLE_DATE = `(() => {
  const { now } = Date;
  let ahead = 0;
  Date.now = () => now() + ahead;
  globalThis.Date = new Proxy(Date, {
    construct: (target, given, maker) => Reflect.construct(target, given.length ? given : [Date.now()], maker),
  });
  return (ms) => { ahead = ms; };
})()`;

/** The app's global object: the engine's own, and what React Native puts there while it starts. */
export type World = typeof globalThis & {
  ErrorUtils?: { reportFatalError: (error: unknown) => void };
  __r: (module: number) => unknown;
  RN$AppRegistry: {
    runApplication: (name: string, parameters: object, displayMode: number) => void;
  };
  RN$stopSurface: (rootTag: number) => void;
};

type Callback = (...args: unknown[]) => unknown;
type CallableModule = Record<string, Callback>;

interface Timer {
  due: number;
  fire: () => void;
  waits?: NodeJS.Timeout;
}

interface Clock {
  now: () => number;
  /** How far it has been put forward, in milliseconds. */
  ahead: number;
  onFatal: (error: unknown) => void;
}

export function createRuntime({ now: hostNow, ahead, onFatal }: Clock) {
  const now = () => hostNow() + ahead;
  const context = vm.createContext({}, { name: 'app' });
  const evaluate = (code: string): unknown => vm.runInContext(code, context);
  const world = evaluate('globalThis') as World;
  for (const name of NOT_IN_HERMES) Reflect.deleteProperty(world, name);
  for (const name of NOT_IN_HERMES_INTL) Reflect.deleteProperty(world.Intl, name);
  Reflect.deleteProperty(world.Array.prototype, 'toSorted');

  const ownNames = new Set(Reflect.ownKeys(world));

  evaluate(TEXT_ENCODER);
  // The app reads with it when its token ends.
  world.atob = atob;
  const setAhead = evaluate(MOVABLE_DATE) as (ms: number) => void;
  setAhead(ahead);

  let alive = true;

  /** Runs the app's code; what it throws ends at the app's own handler, as on the phone. */
  function run(work: () => unknown): unknown {
    if (!alive) return undefined;
    try {
      return work();
    } catch (error) {
      try {
        if (!world.ErrorUtils) throw error;
        world.ErrorUtils.reportFatalError(error);
      } catch (last) {
        onFatal(last);
      }
      return undefined;
    }
  }

  // Node settles promises between two callbacks of its own, so each task gets one.
  let awake = false;
  const wake = () => {
    if (awake || scheduler.isEmpty()) return;
    awake = true;
    setImmediate(() => {
      awake = false;
      scheduler.step();
      wake();
    });
  };
  const scheduler = createScheduler({ now, run, wake });
  const { later, schedule, cancel } = scheduler;

  const timers = new Map<number, Timer>();
  const held = new Set<Timer>();
  let timerId = 1;
  let paused = false;

  const arm = (timer: Timer) => {
    clearTimeout(timer.waits);
    timer.waits = setTimeout(timer.fire, Math.max(0, timer.due - now()));
  };
  function addTimer(callback: unknown, wait: unknown, args: unknown[], repeats = false): number {
    if (typeof callback !== 'function') return 0;
    const id = timerId++;
    const delay = Math.max(repeats ? 1 : 0, Number(wait) || 0);
    const timer: Timer = {
      due: now() + delay,
      fire() {
        if (paused) return void held.add(timer);
        if (!timers.has(id)) return;
        if (repeats) {
          timer.due = now() + delay;
          arm(timer);
        }
        later(() => {
          if (!timers.has(id)) return;
          if (!repeats) timers.delete(id);
          callback(...args);
        });
      },
    };
    timers.set(id, timer);
    arm(timer);
    return id;
  }
  function removeTimer(id: number) {
    clearTimeout(timers.get(id)?.waits);
    timers.delete(id);
  }

  // Modules of JavaScript that native code calls by name.
  const factories = new Map<string, () => CallableModule>();
  const callable = new Map<string, CallableModule>();

  Object.assign(world, {
    nativeRuntimeScheduler: scheduler.binding,
    nativePerformanceNow: now,
    setTimeout: (callback: unknown, delay: unknown, ...args: unknown[]) =>
      addTimer(callback, delay, args),
    setInterval: (callback: unknown, delay: unknown, ...args: unknown[]) =>
      addTimer(callback, delay, args, true),
    requestAnimationFrame(callback: unknown) {
      if (typeof callback === 'function') return addTimer(() => callback(now()), 16, []);
      const message = 'The first argument to requestAnimationFrame must be a function.';
      throw new world.TypeError(message);
    },
    clearTimeout: removeTimer,
    clearInterval: removeTimer,
    cancelAnimationFrame: removeTimer,
    HermesInternal: {
      hasPromise: () => true,
      getRuntimeProperties: () => ({ 'OSS Release Version': 'host' }),
    },
  });
  const readOnly = (name: string, value: unknown) =>
    void Object.defineProperty(world, name, { value, enumerable: true, configurable: true });
  readOnly('RN$Bridgeless', true);
  readOnly('RN$useAlwaysAvailableJSErrorHandling', false);
  readOnly('RN$isRuntimeReady', () => true);
  readOnly('RN$hasHandledFatalException', () => false);
  readOnly('RN$notifyOfFatalException', () => {});
  readOnly('RN$inExceptionHandler', () => false);
  readOnly('RN$handleException', () => false);
  readOnly('RN$registerExceptionListener', () => {});
  readOnly('RN$registerCallableModule', (name: string, make: () => CallableModule) => {
    factories.set(name, make);
  });

  return {
    world,
    readOnly,
    evaluate,
    later,
    schedule,
    cancel,
    run,
    /** Calls a method of a registered JavaScript module, on the app's thread. */
    call: (name: string, method: string, ...args: unknown[]) =>
      later(() => {
        const module = callable.get(name) ?? factories.get(name)?.();
        if (!module) throw new Error(`Module has not been registered as callable: ${name}`);
        callable.set(name, module);
        module[method]?.(...args);
      }),
    start: (code: vm.Script) => later(() => void code.runInContext(context)),
    show: (rootName: string, rootTag: number) =>
      later(() => {
        const initialProps = new world.Object();
        const given = Object.assign(new world.Object(), { rootTag, initialProps, fabric: true });
        world.RN$AppRegistry.runApplication(rootName, given, 0);
      }),
    hide: (rootTag: number) => later(() => world.RN$stopSurface(rootTag)),
    /** Calls something that a module of the bundle exports; `path` leads there, "()" is a call. */
    exported: (module: number, path: string[], args: unknown[]) =>
      later(() => {
        let self: unknown;
        let value = world.__r(module);
        for (const name of path) {
          self = value;
          value = name === '()' ? (self as Callback)() : (self as Record<string, unknown>)[name];
        }
        (value as Callback).apply(self, args);
      }),
    isIdle: scheduler.isIdle,
    /** Behind another app no timer fires; those that are due do on return (JavaTimerManager.kt). */
    pauseTimers(pause: boolean) {
      paused = pause;
      if (paused) return;
      const due = [...held];
      held.clear();
      for (const timer of due) timer.fire();
    },
    /** Time passes at once: what falls due meanwhile comes once, in its order. */
    fastForward(ms: number) {
      ahead += ms;
      setAhead(ahead);
      for (const timer of [...timers.values()].sort((a, b) => a.due - b.due)) arm(timer);
    },
    stop() {
      alive = false;
      for (const id of [...timers.keys()]) removeTimer(id);
      held.clear();
      scheduler.clear();
      // The engine frees a world only after several clean-ups; the app in it can go with the first.
      for (const name of Reflect.ownKeys(world)) {
        if (!ownNames.has(name)) Reflect.deleteProperty(world, name);
      }
    },
  };
}
