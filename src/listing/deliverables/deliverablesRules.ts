import type { ServiceDeliverables, ServiceStatus } from '@/core/records/services';
import { DELIVERABLE_FORMATS } from '@/discover/service/deliverables';
import {
  type DeliverablesDraft,
  deliverablesDraftsDiffer,
  emptyDeliverablesDraft,
} from './deliverablesDraft';

/** Typed formats: how many, and how long each. */
const MAX_FORMATS = 8;
const MAX_FORMAT_CHARS = 30;
export const MAX_QUANTITY_NOTE_CHARS = 80;

/** By category slug, as they are offered; in all other categories formats are typed. */
const FORMATS_BY_CATEGORY: Record<string, readonly string[]> = {
  'design-creative': ['png', 'jpg', 'pdf', 'svg', 'psd', 'ai'],
  'writing-translation': ['docx', 'pdf', 'google_doc'],
  'video-editing': ['mp4', 'mov'],
  'programming-tech': ['source_code', 'zip', 'deployed_link'],
  data: ['xlsx', 'csv', 'google_sheet'],
};

type Slug = string | null | undefined;
type Saved = ServiceDeliverables | null | undefined;

export const formatsFor = (categorySlug: Slug): readonly string[] =>
  FORMATS_BY_CATEGORY[categorySlug ?? ''] ?? [];
export const formatsApply = (categorySlug: Slug) => formatsFor(categorySlug).length > 0;

export const hasFormats = (deliverables: Saved): boolean =>
  textsOf(deliverables?.formats).some((format) => format.trim());

const textsOf = (formats: unknown): string[] =>
  Array.isArray(formats) ? formats.filter((format) => typeof format === 'string') : [];

// ---- In the form ----

export function toggleFormat(formats: readonly string[], key: string): string[] {
  return formats.includes(key) ? formats.filter((one) => one !== key) : [...formats, key];
}

/** A list typed with commas or line breaks; of two that differ only by case the first one stays. */
export function parseFreeFormats(text: string): string[] {
  const byName = new Map<string, string>();
  for (const piece of text.split(/[,،\n]/)) {
    const format = piece.trim().slice(0, MAX_FORMAT_CHARS).trim();
    const name = format.toLowerCase();
    if (format && !byName.has(name)) byName.set(name, format);
  }
  return [...byName.values()].slice(0, MAX_FORMATS);
}

/** What the draft promises in that category: ticks made in another one don't count. */
function draftFormats(draft: DeliverablesDraft, categorySlug: Slug): string[] {
  return formatsApply(categorySlug)
    ? formatsFor(categorySlug).filter((key) => draft.formats.includes(key))
    : parseFreeFormats(draft.formatsText);
}

// ---- To the server and back ----

/** Null when nothing is stated. */
export function buildDeliverables(
  draft: DeliverablesDraft,
  categorySlug: Slug,
): ServiceDeliverables | null {
  const formats = draftFormats(draft, categorySlug);
  const note = draft.quantityNote.trim().slice(0, MAX_QUANTITY_NOTE_CHARS);
  if (formats.length === 0 && draft.sourceFiles === null && !note) return null;
  return { formats, source_files: draft.sourceFiles, quantity_note: note || null };
}

/** The category is the one in which they were saved: where formats are typed, all of them show. */
export function draftFromDeliverables(saved: Saved, categorySlug: Slug): DeliverablesDraft {
  if (!saved) return emptyDeliverablesDraft();
  const formats = textsOf(saved.formats);
  const typed = formatsApply(categorySlug)
    ? formats.filter((format) => !(format in DELIVERABLE_FORMATS))
    : formats;
  return {
    formats,
    formatsText: typed.join('، '),
    sourceFiles: saved.source_files ?? null,
    quantityNote: saved.quantity_note ?? '',
  };
}

type SavedIn = { deliverables?: Saved; categorySlug: Slug };

/**
 * The part of an update: nothing while neither the section nor the category was changed, else what
 * the server does not hold already. Null clears it.
 */
export function deliverablesEdit(
  draft: DeliverablesDraft,
  categorySlug: Slug,
  saved: SavedIn,
): { deliverables?: ServiceDeliverables | null } {
  const untouched = draftFromDeliverables(saved.deliverables, saved.categorySlug);
  const moved = categorySlug !== saved.categorySlug;
  if (!moved && !deliverablesDraftsDiffer(draft, untouched)) return {};
  const deliverables = buildDeliverables(draft, categorySlug);
  return isHeld(deliverables, saved.deliverables) ? {} : { deliverables };
}

function isHeld(built: ServiceDeliverables | null, saved: Saved): boolean {
  const facts = (one: Saved) =>
    JSON.stringify([
      textsOf(one?.formats),
      one?.source_files ?? null,
      one?.quantity_note?.trim() || null,
    ]);
  return facts(built) === facts(saved);
}

const ASKS_FOR_FORMATS: readonly ServiceStatus[] = ['active', 'paused', 'needs_revision'];

export const showDeliverablesPrompt = (status: ServiceStatus, saved: Saved) =>
  ASKS_FOR_FORMATS.includes(status) && !hasFormats(saved);
