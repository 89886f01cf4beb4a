import type { createAnimated } from './native/animated';
import type { createFabric, LiveNode } from './native/fabric';
import type { createLine } from './native/line';
import type { createPictures } from './native/pictures';
import type { createRuntime } from './native/runtime';
import type { createValues } from './native/values';
import type { createWebViews } from './native/web';
import type { createEars } from './reader/ears';
import type { Frame, Point, ViewNode } from './tree';

export type Language = 'ar' | 'en';
export type PermissionAnswer = 'granted' | 'denied' | 'never_ask_again';
export type AppState = 'active' | 'background';
export type Insets = Record<'top' | 'right' | 'bottom' | 'left', number>;

/** The phone that the app finds, and what its person does in other apps' windows. */
export interface PhoneSettings {
  language: Language;
  /** Of the window, in points; `scale` pixels make one. */
  width: number;
  height: number;
  scale: number;
  fontScale: number;
  apiLevel: number;
  insets: Insets;
  colorScheme: 'light' | 'dark';
  reduceMotion: boolean;
  screenReader: boolean;
  /** How many milliseconds each answer of native code takes. */
  slowness: number;
  /** How far the phone's clock has been put forward, in milliseconds. */
  ahead: number;
  /** The link that starts the app. */
  link: string | null;
  playServices: boolean;
  installer: string | null;
  storeUpdate: Record<string, unknown>;
  /** The wallet app's answer to a payment; null when it is not installed. */
  wallet: ((request: unknown) => unknown) | null;
  /** The notification whose press starts the app. */
  launchMessage: PushMessage | null;
  /** A build that knows its push project. */
  push: boolean;
  canOpen: (url: string) => boolean;
  answerPermission: (name: string) => PermissionAnswer | Promise<PermissionAnswer>;
  share: (content: SharedContent) => unknown;
  /** What is picked or taken, in the shape of expo-image-picker's assets; none: cancelled. */
  photos: (source: 'camera' | 'gallery', options: Record<string, unknown>) => unknown;
  documents: (options: Record<string, unknown>) => unknown;
  /** Google's chooser: the token of the account that is picked, or null. */
  google: () => string | null | Promise<string | null>;
}

/** What stays on the phone when the app ends. */
export interface PhoneStorage {
  values: Record<string, string>;
  secure: Record<string, string>;
  layout: { forced?: boolean; allowed?: boolean };
  permissions: Map<string, PermissionAnswer>;
  pushToken: string;
}

export type ProblemKind =
  // What ends the app or shows a red box to a developer.
  | 'fatal'
  | 'error'
  | 'console.error'
  | 'console.warn'
  // What nobody sees: something is missing on the screen, or does nothing.
  | 'unhandled rejection'
  | 'refused call'
  | 'refused props'
  | 'wrong kind of prop'
  | 'unknown view'
  | 'text outside a text'
  | 'press only closes the keyboard'
  | 'field under the keyboard'
  | 'picture'
  | 'storage'
  | 'animation'
  | 'web view'
  // A dialog interrupts what a screen reader was to say.
  | 'unheard'
  // What this phone itself lacks or does wrong.
  | 'missing in the phone'
  | 'phone';

export interface Problem {
  /** Milliseconds since the start. */
  at: number;
  kind: ProblemKind;
  message: string;
  /** The views around it, the outermost first. */
  within?: string;
  stack?: string;
}

export interface NativeCall {
  at: number;
  /** Such as "RNCAsyncStorage.multiGet". */
  name: string;
  args: unknown[];
}

export interface Alert {
  title: string;
  message: string;
  buttons: string[];
  cancelable: boolean;
  /** A sheet of another app is no alert. */
  role?: 'dialog';
  press(label: string): void;
  dismiss(): void;
}

export interface SharedContent {
  title?: string;
  message?: string;
}

/** As the push service's client hands it to the app. */
export interface PushMessage {
  messageId: string;
  data: Record<string, string>;
  sentTime?: number;
  notification?: { title?: string; body?: string; android?: object };
}

export interface NetworkAnswer {
  method: string;
  url: string;
  status: number;
  bytes: Buffer;
}

/** A view by its test id, label, placeholder or text; or the view itself. */
export type Wanted = string | RegExp | ViewNode;

/** What a person sees and does. */
export interface Hands {
  find(wanted: Wanted): LiveNode | undefined;
  /** In the order of the screen; of texts within texts only the outer one. */
  findAll(wanted: Wanted): LiveNode[];
  waitFor(wanted: Wanted, options?: { timeout?: number }): Promise<LiveNode>;
  waitFor<T>(look: () => T, options?: { timeout?: number; what?: string }): Promise<NonNullable<T>>;
  /** Until the app has nothing left to do for `quiet` ms: no tasks, no new trees. */
  settle(quiet?: number, most?: number): Promise<void>;
  /** Touches a view, in its middle unless `at` names other parts of its size. */
  press(wanted: Wanted, how?: { hold?: number; at?: Point; double?: boolean }): Promise<LiveNode>;
  /** One touch at a point of the glass, whatever lies there. */
  tap(x: number, y: number): Promise<void>;
  /** A finger drawn over the glass, for what follows it by itself. */
  swipe(from: Point, to: Point): Promise<void>;
  /** Writes into a field in place of what stands there. */
  type(wanted: Wanted, text: string, how?: { submit?: boolean }): Promise<void>;
  /** The phone's own way back: the keyboard first, then a dialog, a window, the app. */
  back(): Promise<void>;
  /** Moves the first list in a view, or on the screen. */
  scroll(wanted: Wanted | null, by: Partial<Point>): Promise<void>;
  /** Moves this list by hand. */
  drag(list: ViewNode, by: Partial<Point>): Promise<void>;
  bringIntoView(node: ViewNode, toMiddle?: boolean): Promise<void>;
  /** Pulls a list down. */
  refresh(wanted?: Wanted): Promise<void>;
  /** Presses a button of the alert that is open. */
  answer(label: string): Promise<void>;
  /** A link opens the running app. */
  link(url: string): Promise<void>;
  background(): Promise<void>;
  foreground(): Promise<void>;
  /** Another app's window lies in front during `work`. */
  elsewhere<T>(work: () => T | Promise<T>): Promise<T>;
  /** A message of the push service: in front the app hears it, otherwise the phone shows it. */
  push(message: { data?: Record<string, unknown>; title?: string; body?: string }): Promise<void>;
  pressNotification(message?: PushMessage): Promise<void>;
  /** The window gets another size, as on a folding phone. */
  resize(size: { width?: number; height?: number }): Promise<void>;
  /** The texts of the top window, a line each, with the names of what has no text. */
  screen(): string;
  textOf(node: ViewNode | undefined): string;
  /** The app's own window and those of open sheets; the last one lies on top. */
  windows(): LiveNode[];
}

/** What views do by themselves, and what an app or a person makes them do. */
export interface ViewBehaviour {
  /** The tag of the field that has the keyboard. */
  focused: number | null;
  keyboard: boolean;
  /** Where the room above the keyboard ends. */
  keyboardTop: number;
  focus(tag: number): void;
  blur(tag: number): void;
  hideKeyboard(): void;
  /** Moves what is scrolled, as far as it goes, and tells the app. */
  scrollTo(tag: number, to: Partial<Point>): void;
  scrollPayload(tag: number): { contentOffset: Point; contentSize: Size; layoutMeasurement: Size };
}

type Size = Pick<Frame, 'width' | 'height'>;

/** The phone's parts, which know each other through it, and all that happened on it. */
export interface Phone extends Hands, ViewBehaviour {
  project: string;
  settings: PhoneSettings;
  storage: PhoneStorage;
  runtime: ReturnType<typeof createRuntime>;
  values: ReturnType<typeof createValues>;
  fabric: ReturnType<typeof createFabric>;
  animated: ReturnType<typeof createAnimated>;
  pictures: ReturnType<typeof createPictures>;
  line: ReturnType<typeof createLine>;
  web: ReturnType<typeof createWebViews>;
  ears: ReturnType<typeof createEars>;

  /** Milliseconds since the start. */
  now(): number;
  nextId(): number;
  /** Native code tells JavaScript something. */
  emit(name: string, data: unknown): void;
  /** Puts what native code hands back on the app's thread; a slow phone takes its time. */
  handBack(work: () => void): void;
  report(kind: ProblemKind, message: string, more?: Partial<Problem>): void;

  /** What a developer would see, and what nobody would. */
  problems: Problem[];
  /** Every call of the app into native code. */
  calls: NativeCall[];
  /** What the app asked of its stores and of the server since a moment of `now()`. */
  asked(since?: number): { keyStoreReads: number; storageReads: number; serverCalls: number };

  rtl: boolean;
  appState: AppState;
  colorScheme: 'light' | 'dark';
  /** The picture of the start still covers the app. */
  splash: boolean;
  /** The last "back" left the app. */
  left: boolean;
  restart(): void;
  alert: Alert | null;
  /** It is shown when the app is in front again. */
  pendingAlert?: () => void;
  /** What a screen reader has said by itself. */
  announcements: string[];
  /** Where and when a finger was on the glass last. */
  touched: Point & { at: number };
  /** Addresses that the app opened elsewhere. */
  opened: string[];
  /** Crash reports on their way out. */
  crashes: string[];
  /** By address: what pickers gave and the app wrote. */
  files: Map<string, Buffer>;
  /** What brought the app to the front: each until the app takes it. */
  arrived: { link: string | null; tap: boolean };
  /** Notifications that wait to be pressed. */
  shade: PushMessage[];
  answerListeners: Set<(answer: NetworkAnswer) => void>;

  /**
   * The phone makes the app's window anew while its code goes on: after another font size or
   * language in the settings, or when it needed the memory.
   */
  recreateWindow(changes?: Partial<PhoneSettings>): Promise<void>;
  stop(): void;
}
