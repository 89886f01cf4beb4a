/** "What you receive", as the form holds it. */
export type DeliverablesDraft = {
  /** Ticked keys of the category's table; a saved listing's typed formats, too. */
  formats: string[];
  /** Formats as typed, where the category has no table. */
  formatsText: string;
  /** Null: not stated. */
  sourceFiles: boolean | null;
  quantityNote: string;
};

export const emptyDeliverablesDraft = (): DeliverablesDraft => ({
  formats: [],
  formatsText: '',
  sourceFiles: null,
  quantityNote: '',
});

/** Exactly as held: the order of the ticks counts, too. */
export const deliverablesDraftsDiffer = (one: DeliverablesDraft, other: DeliverablesDraft) =>
  facts(one) !== facts(other);

const facts = (draft: DeliverablesDraft) =>
  JSON.stringify([draft.formats, draft.formatsText, draft.sourceFiles, draft.quantityNote]);
