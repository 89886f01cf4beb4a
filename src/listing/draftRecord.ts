import { type DeliverablesDraft, emptyDeliverablesDraft } from './deliverables/deliverablesDraft';
import type { ServiceForm } from './listingForm';
import {
  initialPackageDrafts,
  type PackageDraft,
  type PackageDrafts,
  type PackageField,
  SELLER_TIERS,
} from './packages/packageDrafts';
import { capRequirementQuestion } from './questions/questionRules';

const MAX_TEXT_CHARS = 6000;
const MAX_ROWS = 20;

/** The form as it lies on the device. */
export function storedListing({ questions, faq, deliverables, ...form }: ServiceForm) {
  return {
    form: {
      title: form.title,
      description: form.description,
      categoryId: form.categoryId,
      subcategoryId: form.subcategoryId,
      tagsRaw: form.tagsRaw,
      packages: form.packages,
    },
    questions: questions.slice(0, MAX_ROWS).map(({ text }) => text),
    faq: faq.slice(0, MAX_ROWS),
    deliverables,
  };
}

/** Null for what never was a listing; of one that is, each odd field falls back on its own. */
export function parseStoredListing(stored: string | null): ServiceForm | null {
  const record = recordOf(parsed(stored));
  const form = recordOf(record?.form);
  if (!record || !form) return null;
  return {
    title: textOf(form.title),
    description: textOf(form.description),
    categoryId: idOf(form.categoryId),
    subcategoryId: idOf(form.subcategoryId),
    tagsRaw: textOf(form.tagsRaw),
    packages: packagesOf(form.packages),
    deliverables: deliverablesOf(record.deliverables),
    questions: rowsOf(record.questions).map((row) => ({
      text: capRequirementQuestion(textOf(row)),
    })),
    faq: rowsOf(record.faq).map((row) => ({
      question: textOf(recordOf(row)?.question),
      answer: textOf(recordOf(row)?.answer),
    })),
  };
}

function packagesOf(value: unknown): PackageDrafts {
  const drafts = initialPackageDrafts();
  const stored = recordOf(value);
  for (const tier of SELLER_TIERS) {
    const one = recordOf(stored?.[tier]);
    if (!one) continue;
    const text = (field: PackageField) => textOf(one[field]);
    drafts[tier] = {
      enabled: tier === 'basic' || one.enabled === true,
      name: text('name'),
      description: text('description'),
      price: text('price'),
      deliveryDays: text('deliveryDays'),
      revisions: text('revisions'),
      features: text('features'),
    } satisfies PackageDraft;
  }
  return drafts;
}

function deliverablesOf(value: unknown): DeliverablesDraft {
  const stored = recordOf(value);
  if (!stored) return emptyDeliverablesDraft();
  return {
    formats: rowsOf(stored.formats).map(textOf).filter(Boolean),
    formatsText: textOf(stored.formatsText),
    sourceFiles: typeof stored.sourceFiles === 'boolean' ? stored.sourceFiles : null,
    quantityNote: textOf(stored.quantityNote),
  };
}

function parsed(text: string | null): unknown {
  try {
    return JSON.parse(text ?? '');
  } catch {
    return null;
  }
}

const recordOf = (value: unknown) =>
  typeof value === 'object' && value !== null ? (value as Record<string, unknown>) : null;
const textOf = (value: unknown) =>
  typeof value === 'string' ? value.slice(0, MAX_TEXT_CHARS) : '';
const idOf = (value: unknown) => (typeof value === 'string' && value ? value : null);
const rowsOf = (value: unknown): unknown[] =>
  Array.isArray(value) ? value.slice(0, MAX_ROWS) : [];
