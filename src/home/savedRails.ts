import { onSessionEnd } from '@/core/personalMemory';
import type { Category, ServiceCard } from '@/core/records/services';
import { getItems, removeItem, removeItems, setItem } from '@/device/keyValue';

/** In the order of the start-up read. */
export const SAVED_RAILS = ['home.categories', 'home.featured', 'home.trending'] as const;
export type SavedRail = (typeof SAVED_RAILS)[number];
export type RailItem<R extends SavedRail> = R extends 'home.categories' ? Category : ServiceCard;

/** What a rail showed last, and to whom. */
export type SavedRailEntry<R extends SavedRail = SavedRail> = {
  savedAt: number;
  viewer: string;
  data: RailItem<R>[];
};

/** Part of every key: a new shape of the entries leaves the old ones unread. */
const SAVED_CONTENT_SCHEMA = 1;
const SAVED_CONTENT_MAX_AGE_MS = 24 * 60 * 60 * 1000;
/** A phone's clock may be set back a little after an entry was saved. */
const MAX_AHEAD_MS = 5 * 60 * 1000;

/** Texts that every item of a rail must have to be drawn and opened. */
const NEEDED_TEXTS: Record<SavedRail, readonly string[]> = {
  'home.categories': ['id', 'slug', 'name_ar', 'name_en'],
  'home.featured': ['id', 'slug', 'title'],
  'home.trending': ['id', 'slug', 'title'],
};

const entries = new Map<SavedRail, SavedRailEntry>();
/** In this very moment: each part of the page that shows a rail hands on the same answer. */
const justSaved = new Map<SavedRail, readonly unknown[]>();
let loaded = false;
let startUpRead: Promise<void> | null = null;
/** Raised by each clearing, so that what began before it comes too late. */
let generation = 0;
onSessionEnd(clearSavedContent);

export function savedViewerFor(userId: string | null | undefined): string {
  return userId ? `u:${userId}` : 'guest';
}

export function savedContentKey(rail: SavedRail): string {
  return `nuvel.saved.v${SAVED_CONTENT_SCHEMA}.${rail}`;
}

export function savedContentGeneration(): number {
  return generation;
}

export function isSavedContentLoaded(): boolean {
  return loaded;
}

function isRecord(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/** An entry as the device kept it, or null when anything about it is not as it should be. */
export function parseSavedEntry<R extends SavedRail>(
  rail: R,
  text: string | null | undefined,
): SavedRailEntry<R> | null {
  if (!text) return null;
  let entry: unknown;
  try {
    entry = JSON.parse(text);
  } catch {
    return null;
  }
  if (!isRecord(entry)) return null;
  const { savedAt, viewer, data } = entry;
  if (typeof savedAt !== 'number' || !Number.isFinite(savedAt)) return null;
  if (typeof viewer !== 'string' || !Array.isArray(data)) return null;
  const isWhole = (item: unknown) =>
    isRecord(item) && NEEDED_TEXTS[rail].every((name) => typeof item[name] === 'string');
  return data.every(isWhole) ? { savedAt, viewer, data } : null;
}

/** Reads all rails once while the code loads, so that the first drawing has them. */
export function preloadSavedContent(): Promise<void> {
  startUpRead ??= readSavedContent();
  return startUpRead;
}

async function readSavedContent(): Promise<void> {
  const readIn = generation;
  try {
    const texts = await getItems(SAVED_RAILS.map(savedContentKey));
    if (readIn !== generation) return;
    for (const rail of SAVED_RAILS) {
      const entry = parseSavedEntry(rail, texts[savedContentKey(rail)]);
      // A live answer that came during the read is the newer one.
      if (entry && !entries.has(rail)) entries.set(rail, entry);
    }
  } catch {
    // The rails then wait for the server.
  } finally {
    loaded = true;
  }
}

export function peekSavedRail<R extends SavedRail>(
  rail: R,
  viewer: string,
  now: number = Date.now(),
): RailItem<R>[] | undefined {
  const entry = entries.get(rail) as SavedRailEntry<R> | undefined;
  if (!entry) return undefined;
  const age = now - entry.savedAt;
  if (age > SAVED_CONTENT_MAX_AGE_MS || age < -MAX_AHEAD_MS) {
    entries.delete(rail);
    removeItem(savedContentKey(rail)).catch(() => {});
    return undefined;
  }
  return entry.viewer === viewer ? entry.data : undefined;
}

/** `savedIn` is the generation in which the list was asked for. */
export function saveRail<R extends SavedRail>(
  rail: R,
  viewer: string,
  items: readonly RailItem<R>[],
  savedIn: number = generation,
  savedAt: number = Date.now(),
): void {
  if (savedIn !== generation || justSaved.get(rail) === items) return;
  justSaved.set(rail, items);
  queueMicrotask(() => justSaved.delete(rail));
  const entry = { savedAt, viewer, data: withoutPresence(items) };
  entries.set(rail, entry);
  setItem(savedContentKey(rail), JSON.stringify(entry)).catch(() => {});
}

/** Who was online then says nothing about now. */
function withoutPresence<T extends Category | ServiceCard>(items: readonly T[]): T[] {
  return items.map((item) =>
    'freelancer' in item && item.freelancer
      ? { ...item, freelancer: { ...item.freelancer, is_online: false } }
      : item,
  );
}

/** The session has ended: nothing of what was shown in it stays, in memory or on the device. */
export function clearSavedContent(): void {
  generation += 1;
  entries.clear();
  removeItems(SAVED_RAILS.map(savedContentKey)).catch(() => {});
}
