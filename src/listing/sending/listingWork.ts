import { create } from 'zustand';
import { onSessionEnd, sessionNumber } from '@/core/personalMemory';
import type { RefusedQuestion } from './refusedQuestion';

/** The listing that the create screen writes, until the server has it. */
export const NEW_LISTING = 'new';

export type Doing = 'save' | 'draft' | 'submit' | 'discard' | 'pictures';

export type ListingWork = {
  doing: Doing | null;
  /** How far the pictures of a new listing have got. */
  progress: string | null;
  /** Why the last try came to nothing. */
  failure: string | null;
  /** The reviewers asked for edits, and nothing was changed. */
  unchanged: string | null;
  refusedQuestion: RefusedQuestion | null;
};

const NOTHING_WRONG = { failure: null, unchanged: null, refusedQuestion: null };
const REST: ListingWork = { doing: null, progress: null, ...NOTHING_WRONG };

const useWork = create<Record<string, ListingWork>>()(() => ({}));
onSessionEnd(() => useWork.setState({}, true));

/** What is under way with a listing, on whichever screen it began: it outlives them. */
export const useListingWork = (listing: string): ListingWork =>
  useWork((work) => work[listing] ?? REST);

export const isAtWork = (listing: string): boolean => !!useWork.getState()[listing]?.doing;

export function noteWork(listing: string, news: Partial<ListingWork>): void {
  useWork.setState((work) => ({ [listing]: { ...(work[listing] ?? REST), ...news } }));
}

/** One thing at a time for each listing: while it runs, another press does nothing. */
export async function workOn(
  listing: string,
  doing: Doing,
  work: () => Promise<void>,
): Promise<void> {
  if (isAtWork(listing)) return;
  const session = sessionNumber();
  noteWork(listing, { doing, ...NOTHING_WRONG });
  try {
    await work();
  } finally {
    if (session === sessionNumber()) noteWork(listing, { doing: null, progress: null });
  }
}

/** Never settles when the session has ended meanwhile: the next person hears nothing of it. */
export function inThisSession<T>(work: Promise<T>): Promise<T> {
  const session = sessionNumber();
  const isOver = () => session !== sessionNumber();
  return new Promise((resolve, reject) => {
    work.then(
      (value) => isOver() || resolve(value),
      (failure) => isOver() || reject(failure),
    );
  });
}
