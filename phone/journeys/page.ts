// What a journey may do in both places: the part of Playwright's page that the phone knows, too.
import type { Locator as BrowserLocator } from '@playwright/test';

export type Role = Parameters<BrowserLocator['getByRole']>[0];
export type Words = string | RegExp;
export type Place = { x: number; y: number; width: number; height: number };
/** How a person finds the app on their phone. */
export type Opening = {
  /** The language; English when not given. */
  language?: 'ar' | 'en';
  theme?: 'light' | 'dark';
  /** A sample person who is signed in already. */
  as?: string;
  /** A link that starts the app, such as "nuvel://services/logo". */
  link?: string;
  /** A notification whose press starts the app. */
  push?: { title: string; data: Record<string, string> };
  /** Entries of the app's storage, set before it starts. */
  storage?: Record<string, string>;
  device?: {
    fontScale?: number;
    screenReader?: boolean;
    /** An app that takes the codes of the two-step sign-in. */
    authenticatorApp?: boolean;
  };
  /** The journey moves the clock on. */
  ownClock?: boolean;
  /** Leaves the first-run question about notifications open. */
  askAboutNotifications?: boolean;
  /** The phone lets the app notify. */
  notificationsOn?: boolean;
};

export type PickedFile = { name: string; mimeType: string; buffer: Buffer };

export interface RoleOptions {
  name?: Words;
  exact?: boolean;
  checked?: boolean;
  selected?: boolean;
  level?: number;
  includeHidden?: boolean;
}

export interface Filter {
  hasText?: Words;
  visible?: boolean;
}

interface Finder {
  getByRole(role: Role, options?: RoleOptions): Locator;
  getByText(text: Words, options?: { exact?: boolean }): Locator;
  getByLabel(text: Words, options?: { exact?: boolean }): Locator;
  getByPlaceholder(text: Words, options?: { exact?: boolean }): Locator;
  getByTestId(id: Words): Locator;
  /** The phone knows only the way up: "..". */
  locator(selector: string): Locator;
}

export interface Locator extends Finder {
  filter(options: Filter): Locator;
  first(): Locator;
  last(): Locator;
  nth(index: number): Locator;
  count(): Promise<number>;
  all(): Promise<Locator[]>;
  click(options?: { timeout?: number }): Promise<void>;
  dblclick(): Promise<void>;
  fill(text: string): Promise<void>;
  pressSequentially(text: string, options?: { delay?: number }): Promise<void>;
  press(key: string): Promise<void>;
  focus(): Promise<void>;
  scrollIntoViewIfNeeded(): Promise<void>;
  waitFor(): Promise<void>;
  isVisible(): Promise<boolean>;
  textContent(): Promise<string | null>;
  innerText(): Promise<string>;
  allTextContents(): Promise<string[]>;
  inputValue(): Promise<string>;
  getAttribute(name: string): Promise<string | null>;
  boundingBox(): Promise<Place | null>;
}

/** A web page that stands in the app. */
export interface Frame {
  getByRole(role: Role, options?: { name?: Words }): Locator;
  getByText(text: Words): Locator;
}

export interface Answer {
  url(): string;
  request(): { method(): string };
  finished(): Promise<unknown>;
}

export interface Page extends Finder {
  frameLocator(selector: 'iframe'): Frame;
  goBack(): Promise<unknown>;
  /** The app ends and is started again. */
  reload(): Promise<unknown>;
  setViewportSize(size: { width: number; height: number }): Promise<void>;
  waitForEvent(name: 'filechooser'): Promise<{
    setFiles(files: PickedFile | PickedFile[]): Promise<void>;
  }>;
  waitForResponse(wanted: RegExp | ((answer: Answer) => boolean)): Promise<Answer>;
  keyboard: {
    press(key: string): Promise<void>;
    type(text: string): Promise<void>;
  };
  /** On the phone, a finger. */
  mouse: {
    move(x: number, y: number, options?: { steps?: number }): Promise<void>;
    down(): Promise<void>;
    up(): Promise<void>;
    click(x: number, y: number): Promise<void>;
    dblclick(x: number, y: number): Promise<void>;
    wheel(x: number, y: number): Promise<void>;
  };
  clock: {
    install(options?: { time?: number }): Promise<void>;
    fastForward(ms: number): Promise<void>;
  };
}
