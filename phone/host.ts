// A phone without a phone: runs the app's Android bundle in Node and plays everything native around
// it. Each part is written from the native source in node_modules, and refuses what that would refuse.
import { createHands } from './hands';
import { createLayout, loadLayout } from './looks/layout';
import { createAnimated } from './native/animated';
import { scriptOf } from './native/bundle';
import { askedSince, turboModule } from './native/calls';
import { coreModules } from './native/coreModules';
import { cxxModules } from './native/cxxModules';
import { installExpo } from './native/expo';
import { createFabric } from './native/fabric';
import { createLine } from './native/line';
import { networkModules } from './native/network';
import { otherModules } from './native/otherModules';
import { createPictures } from './native/pictures';
import { hearRejections } from './native/rejections';
import { createRuntime } from './native/runtime';
import { propChecker } from './native/setters';
import { loadSpecs } from './native/specs';
import { createValues, messageOf } from './native/values';
import { createViews, KNOWN_VIEWS } from './native/views';
import { createWebViews } from './native/web';
import type {
  Hands,
  Phone,
  PhoneSettings,
  PhoneStorage,
  Problem,
  ProblemKind,
  ViewBehaviour,
} from './phone';
import { createEars } from './reader/ears';

/** The name under which the app's code registers its root (index.ts). */
const ROOT_NAME = 'zuzevizuvev';

/**
 * Laid under the given settings one level deep. Whoever passes `insets` or `storeUpdate` replaces
 * the whole object, so `{ insets: { top: 0 } }` would lose the other three sides.
 */
const DEFAULTS: PhoneSettings = {
  language: 'ar',
  width: 360,
  height: 800,
  scale: 3,
  fontScale: 1,
  apiLevel: 34,
  insets: { top: 24, right: 0, bottom: 48, left: 0 },
  colorScheme: 'light',
  reduceMotion: false,
  screenReader: false,
  slowness: 0,
  ahead: 0,
  link: null,
  playServices: true,
  installer: 'com.android.vending',
  storeUpdate: {
    installer: 'com.android.vending',
    availability: 'none',
    installStatus: 'unknown',
    immediateAllowed: false,
    flexibleAllowed: false,
    stalenessDays: null,
  },
  wallet: null,
  launchMessage: null,
  push: true,
  // Tested from the start of the address and with regard to case: `tel:123` can be opened,
  // `TEL:123` and `myapp:home` cannot.
  canOpen: (url) => /^(https?|mailto|tel|sms|market):/.test(url),
  answerPermission: () => 'granted',
  share: () => {},
  photos: () => [],
  documents: () => [],
  google: () => null,
};

export interface Start extends Partial<PhoneSettings> {
  /** The app's folder, for what is installed there. */
  project: string;
  /** The Android bundle as plain JavaScript. */
  bundle: string;
  /** The address of the local marketplace, which answers for `hosts` (line.ts). */
  server: string;
  hosts: Record<string, string>;
  /**
   * Written to as well as read: the first start notes the layout's direction here, and a later
   * start with the same storage keeps it.
   */
  storage: PhoneStorage;
  onProblem?: (problem: Problem) => void;
  /** The app ends itself to start anew. */
  onRestart?: () => void;
}

/**
 * The parts whose makers need the phone itself. Leaving them out of `beginning` lets the compiler
 * still demand all the others there.
 */
type LaterParts =
  keyof Hands | keyof ViewBehaviour | 'pictures' | 'web' | 'fabric' | 'animated' | 'ears';

/**
 * Answers as soon as the root is asked to show, without waiting for the screen to settle.
 */
export async function startPhone(start: Start): Promise<Phone> {
  const { project, bundle, server, hosts, storage, onProblem, onRestart, ...given } = start;
  const settings: PhoneSettings = { ...DEFAULTS, ...given };
  await loadLayout();
  const { layout, free } = createLayout();

  const began = performance.now();
  const now = () => performance.now() - began;
  const problems: Problem[] = [];
  let isOn = true;
  const report = (kind: ProblemKind, message: string, more?: Partial<Problem>) => {
    // Work that the phone's end cuts off is nobody's fault.
    if (!isOn) return;
    const problem = { at: Math.round(now()), kind, message, ...more };
    problems.push(problem);
    onProblem?.(problem);
  };
  // Takes the kind now and the error later. Anything can be thrown in JavaScript: a bare string or
  // `undefined` has no stack, and must not break the report.
  const reportError = (kind: ProblemKind) => (error: unknown) =>
    report(kind, messageOf(error), { stack: (error as Error | undefined)?.stack });

  const runtime = createRuntime({ now, ahead: settings.ahead, onFatal: reportError('fatal') });
  const { world, later } = runtime;
  const stopHearing = hearRejections(world, reportError('unhandled rejection'));
  const values = createValues(world);
  // The first start follows the phone's language (PhonePackage.kt).
  storage.layout.forced ??= settings.language === 'ar';
  // Read once, so a direction the app forces while running counts from the next start. With Arabic
  // and nothing stored it is true; a stored false stays false, even in Arabic.
  const rtl = storage.layout.forced;
  let ids = 1;

  const beginning: Omit<Phone, LaterParts> = {
    project,
    settings,
    storage,
    runtime,
    values,
    line: createLine({ server, hosts }),
    now,
    nextId: () => ids++,
    emit: (name, data) => runtime.call('RCTDeviceEventEmitter', 'emit', name, values.toApp(data)),
    // With a slowness of 300, work waits 300 ms on Node's own timer before it is queued for the
    // app; with 0 it is queued at once.
    handBack: (work) =>
      settings.slowness ? void setTimeout(later, settings.slowness, work) : later(work),
    report,
    restart() {
      onRestart?.();
    },
    problems,
    calls: [],
    asked: (since = 0) => askedSince(phone.calls, since),
    rtl,
    appState: 'active',
    colorScheme: settings.colorScheme,
    splash: true,
    left: false,
    alert: null,
    announcements: [],
    touched: { x: 0, y: 0, at: Number.NEGATIVE_INFINITY },
    opened: [],
    crashes: [],
    files: new Map(),
    arrived: { link: settings.link, tap: settings.launchMessage !== null },
    shade: [],
    answerListeners: new Set(),
    // The same JavaScript goes on running; the root alone is shown anew. The old surface is noted
    // before `nextSurface`, or `hide` would be given the new one. Settings are changed in place
    // before `show`, so with `{ width: 800 }` the new tree is laid out 800 wide.
    async recreateWindow(changes = {}) {
      const old = fabric.surface;
      fabric.nextSurface();
      runtime.hide(old);
      Object.assign(settings, changes);
      phone.alert = null;
      phone.focused = null;
      runtime.show(ROOT_NAME, fabric.surface);
      await phone.settle(300);
    },
    // Reports are silenced first, so that what breaks off while the parts stop is not counted as a
    // problem. A second call does nothing.
    stop() {
      if (!isOn) return;
      isOn = false;
      runtime.stop();
      network.stop();
      phone.line.stop();
      phone.animated.stop();
      phone.ears.stop();
      stopHearing();
      free();
    },
  };
  // In the order in which they need each other.
  const phone = beginning as Phone;
  // Until the last part is set, the cast promises more than is there. A maker may use at once what
  // was set above it; the rest it may touch in later calls.
  phone.pictures = createPictures(phone);
  phone.web = createWebViews(phone);

  const specs = loadSpecs(project);
  // `installExpo` does its work here too, besides naming its views. Fabric and the app's component
  // registry both ask this one set, so their answers agree.
  const knownViews = new Set([...KNOWN_VIEWS, ...installExpo(phone)]);
  const fabric = createFabric(phone, {
    layout(tree) {
      // Taken afresh for each layout, because `recreateWindow` may have changed them.
      const { width, height, fontScale, scale: density, apiLevel } = settings;
      return layout(tree, { width, height, fontScale, density, rtl, apiLevel });
    },
    knows: (viewName) => knownViews.has(viewName),
    wrongProps: propChecker(project, specs),
    // Wrapped in functions because `views` is made further down: reading `views.onMount` here
    // directly would throw.
    onMount: (node) => views.onMount(node),
    onUnmount: (node) => views.onUnmount(node),
    onLaidOut: (laidOut) => views.onLaidOut(laidOut),
    onCommand: (node, name, args) => views.onCommand(node, name, args),
  });
  phone.fabric = fabric;
  phone.animated = createAnimated(phone);
  const views = createViews(phone);
  // `createHands` runs before anything is copied, so while being made it finds no view behaviour
  // on the phone yet. Where both have a name, the one from the hands wins.
  Object.assign(phone, views.behaviour, createHands(phone));
  phone.ears = createEars(phone);

  const network = networkModules(phone);
  // Of two fakes with one name the later counts, so the animated module made above wins over one
  // from the lists before it.
  const fakes = {
    ...coreModules(phone),
    ...otherModules(phone),
    ...network.modules,
    NativeAnimatedModule: phone.animated.module,
  };
  // C++ modules as they are, the others checked against their contracts.
  const modules = new Map<string | symbol, object>(Object.entries(cxxModules(phone)));
  for (const [name, fake] of Object.entries(fakes)) {
    // A fake without a contract in the project is left out, and the app gets null for it. One with
    // a contract takes the place of a C++ module of the same name.
    const spec = specs.modules[name];
    if (spec) modules.set(name, turboModule(phone, name, spec, fake));
  }
  // Looking names up in a map keeps inherited ones out: `toString` gives null here, like any
  // module that is not there.
  runtime.readOnly(
    'nativeModuleProxy',
    new Proxy(new world.Object(), { get: (_target, name) => modules.get(name) ?? null }),
  );
  // These must stand before the bundle runs, since its code may look for them while loading.
  Object.assign(world, {
    nativeFabricUIManager: fabric.manager,
    __nativeComponentRegistry__hasComponent: (name: string) => knownViews.has(name),
    // Levels other than 2 and 3 are dropped.
    nativeLoggingHook(text: string, level: number) {
      if (level === 2) report('console.warn', text);
      if (level === 3) report('console.error', text);
    },
  });

  // The bundle has to run before `show`, as it registers the root under the name asked for there.
  runtime.start(scriptOf(bundle));
  runtime.show(ROOT_NAME, fabric.surface);
  return phone;
}
