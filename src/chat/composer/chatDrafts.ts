import { onOwnerGone } from '@/core/personalMemory';
import type { UploadedFile } from '@/core/records/messages';
import { onAppState } from '@/device/appState';
import { deviceValue } from '@/device/deviceValue';
import { MAX_FILES_PER_MESSAGE } from '@/files/uploadKinds';
import { COMPOSER_MAX_CHARS } from './composerRules';

/** What is written and attached in a conversation, and not sent yet. */
export type ChatDraft = { text: string; attachments: UploadedFile[] };

const kept = deviceValue('chat-drafts.v1', storedDrafts);
const MAX_DRAFTS = 20;
const DRAFT_PERSIST_DELAY_MS = 600;

/** By conversation, the least recently written first. */
const drafts = new Map<string, ChatDraft>();
/** Changed before the stored drafts were there, which must not bring back what was deleted. */
const changedEarly = new Set<string>();
const listeners = new Set<() => void>();

let loading: Promise<void> | undefined;
let loaded = false;
/** Moves with each wipe, so that a load from before it brings nothing back. */
let generation = 0;
let persistTimer: ReturnType<typeof setTimeout> | undefined;

export function getChatDraft(conversationId: string): ChatDraft | null {
  return drafts.get(conversationId) ?? null;
}

export function saveChatDraft(conversationId: string, { text, attachments }: ChatDraft): void {
  drafts.delete(conversationId);
  if (!loaded) changedEarly.add(conversationId);
  if (text !== '' || attachments.length > 0) {
    drafts.set(conversationId, {
      text: text.slice(0, COMPOSER_MAX_CHARS),
      attachments: attachments.slice(0, MAX_FILES_PER_MESSAGE),
    });
  }
  for (const id of drafts.keys()) {
    if (drafts.size <= MAX_DRAFTS) break;
    drafts.delete(id);
  }
  tellListeners();
  schedulePersist();
}

/** Hears of every change, also when the stored drafts come in. */
export function onChatDrafts(listener: () => void): () => void {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

/** The drafts' person is gone from this phone. */
export function clearChatDrafts(): Promise<unknown> {
  generation += 1;
  drafts.clear();
  changedEarly.clear();
  clearTimeout(persistTimer);
  persistTimer = undefined;
  tellListeners();
  return kept.forget();
}
onOwnerGone(clearChatDrafts);

/** Brings back the drafts of the run before; once. */
export function hydrateChatDrafts(): Promise<void> {
  loading ??= load();
  return loading;
}

async function load(): Promise<void> {
  const own = generation;
  const stored = await kept.read();
  if (own === generation) {
    for (const [id, draft] of stored ?? []) {
      if (!drafts.has(id) && !changedEarly.has(id)) drafts.set(id, draft);
    }
  }
  loaded = true;
  if (changedEarly.size > 0) schedulePersist();
  changedEarly.clear();
  tellListeners();
}

function storedDrafts(stored: string): [string, ChatDraft][] | null {
  const list: unknown = JSON.parse(stored);
  return Array.isArray(list) ? list.filter(isStoredDraft) : null;
}

function isStoredDraft(pair: unknown): pair is [string, ChatDraft] {
  if (!Array.isArray(pair) || typeof pair[0] !== 'string') return false;
  const draft = pair[1] as Partial<ChatDraft> | null;
  return typeof draft?.text === 'string' && Array.isArray(draft.attachments);
}

/** Before the stored drafts are there, a write would wipe them. */
function schedulePersist(): void {
  if (!loaded) return;
  clearTimeout(persistTimer);
  persistTimer = setTimeout(persistNow, DRAFT_PERSIST_DELAY_MS);
}

function persistNow(): void {
  if (!persistTimer) return;
  clearTimeout(persistTimer);
  persistTimer = undefined;
  void kept.write([...drafts]);
}
// The phone stops the clock of an app behind others, and may end it there.
onAppState((state) => state !== 'active' && persistNow());

function tellListeners(): void {
  for (const listener of listeners) listener();
}

void hydrateChatDrafts();
