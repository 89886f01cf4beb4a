import { useEffect } from 'react';
import { create } from 'zustand';
import { onSessionEnd } from '@/core/personalMemory';
import { runOnce, underWay, useUnderWay } from '@/core/reads/underWay';
import type { RefusedQuestion } from './refusedQuestion';

/** The listing that the create screen writes, until the server has it. */
export const NEW_LISTING = 'new';

export type Doing = 'save' | 'draft' | 'submit' | 'discard' | 'pictures';

type Notes = {
  /** How far the pictures of a new listing have got. */
  progress: string | null;
  /** Why the last try came to nothing. */
  failure: string | null;
  /** The reviewers asked for edits, and nothing was changed. */
  unchanged: string | null;
  refusedQuestion: RefusedQuestion | null;
};

export type ListingWork = Notes & { doing: Doing | null };

const NONE: Notes = { progress: null, failure: null, unchanged: null, refusedQuestion: null };

const useNotes = create<Record<string, Notes>>()(() => ({}));
onSessionEnd(() => useNotes.setState({}, true));

const keyOf = (listing: string) => `listing:${listing}`;

/** What is under way with a listing, on whichever screen it began: it outlives them. */
export function useListingWork(listing: string): ListingWork {
  const doing = useUnderWay<Doing>(keyOf(listing)) ?? null;
  const notes = useNotes((all) => all[listing] ?? NONE);
  // Whoever has left the form has read them: they are no news to the next visit.
  useEffect(() => () => noteWork(listing, NONE), [listing]);
  return { ...notes, doing, progress: doing && notes.progress };
}

export const isAtWork = (listing: string): boolean => underWay(keyOf(listing)) !== undefined;

export function noteWork(listing: string, news: Partial<Notes>): void {
  useNotes.setState((all) => ({ [listing]: { ...(all[listing] ?? NONE), ...news } }));
}

/** One thing at a time for each listing: while it runs, another press does nothing. */
export async function workOn(
  listing: string,
  doing: Doing,
  work: () => Promise<void>,
): Promise<void> {
  if (isAtWork(listing)) return;
  noteWork(listing, NONE);
  await runOnce(keyOf(listing), work, doing);
}
