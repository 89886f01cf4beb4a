import { onOwnerGone } from '@/core/personalMemory';
import { allKeys, getItem, removeItem, removeItems, setItem } from '@/device/keyValue';
import { forgetSentDraft } from './create/sentDraft';
import { parseStoredListing, storedListing } from './draftRecord';
import type { ServiceForm } from './listingForm';
import { packageDraftsTouched } from './packages/packageDrafts';

/**
 * A copy of each person's unsent listing, for the day when the app's process ends half-way. Its
 * failures are nobody's matter: what can't be read isn't there.
 */
const DRAFT_KEY_START = 'create-service-draft.v1:';
const SAVE_DELAY_MS = 800;

/** Something was written; a category or formats alone are soon chosen again. */
export function isMeaningfulDraft(form: ServiceForm): boolean {
  const texts = [
    form.title,
    form.description,
    form.tagsRaw,
    ...form.questions.map(({ text }) => text),
    ...form.faq.flatMap(({ question, answer }) => [question, answer]),
  ];
  return texts.some((text) => text.trim()) || packageDraftsTouched(form.packages);
}

export async function loadCreateServiceDraft(userId: string): Promise<ServiceForm | null> {
  const stored = await getItem(DRAFT_KEY_START + userId).catch(() => null);
  const form = parseStoredListing(stored);
  return form && isMeaningfulDraft(form) ? form : null;
}

async function saveCreateServiceDraft(userId: string, form: ServiceForm): Promise<void> {
  const key = DRAFT_KEY_START + userId;
  const saving = isMeaningfulDraft(form)
    ? setItem(key, JSON.stringify({ ...storedListing(form), savedAt: Date.now() }))
    : removeItem(key);
  await saving.catch(() => {});
}

/** Removes a person's copy; without an id, everybody's. */
export async function clearCreateServiceDraft(userId?: string): Promise<void> {
  dropWaiting();
  void forgetSentDraft();
  try {
    if (userId) await removeItem(DRAFT_KEY_START + userId);
    else await removeItems((await allKeys()).filter((key) => key.startsWith(DRAFT_KEY_START)));
  } catch {
    // The store can't be reached, and nothing can be read from it either.
  }
}

onOwnerGone(() => clearCreateServiceDraft());

// ---- While somebody writes ----

let waiting: { userId: string; form: ServiceForm; timer: ReturnType<typeof setTimeout> } | null =
  null;

function dropWaiting(): void {
  clearTimeout(waiting?.timer);
  waiting = null;
}

/** Saves once the person pauses. Not the screen's own timer: a sign-out has to stop it. */
export function saveDraftSoon(userId: string, form: ServiceForm): void {
  dropWaiting();
  waiting = { userId, form, timer: setTimeout(saveDraftNow, SAVE_DELAY_MS) };
}

/** For when the screen closes, or the app is left. */
export function saveDraftNow(): void {
  if (waiting) void saveCreateServiceDraft(waiting.userId, waiting.form);
  dropWaiting();
}
