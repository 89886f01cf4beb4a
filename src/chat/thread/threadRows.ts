import type { MessagePage } from '@/core/api/messagesApi';
import type { Message } from '@/core/records/messages';
import { isUnsentMessage } from '../messages/messageKinds';

/** The oldest message that is held; older ones are asked for by it. */
export type HistoryCursor = { created_at: string; id: string };

/** What is known of a conversation. All rows stand in the order in which they are read, oldest first. */
export type ThreadSnapshot = {
  /** Beside the first page: older pages, and what newer messages pushed off the first. */
  older: Message[];
  /** The server's first page, with what was done here since. */
  live: Message[];
  /** Null when there is nothing more to ask for. */
  cursor: HistoryCursor | null;
  hasMore: boolean;
};

export const MAX_CACHED_OLDER_ROWS = 300;

// ---- Rows ----

const idsOf = (rows: readonly Message[]) => new Set(rows.map(({ id }) => id));

export function threadRows(older: readonly Message[], live: readonly Message[]): Message[] {
  const ids = idsOf(live);
  return [...older.filter(({ id }) => !ids.has(id)), ...live];
}

export function addedRows(before: readonly Message[], after: readonly Message[]): Message[] {
  const ids = idsOf(before);
  return after.filter(({ id }) => !ids.has(id));
}

// ---- Pages ----

/**
 * What becomes of the held rows when a new first page comes. Without a row in common there may be a
 * gap between them: paging starts again from the new page.
 */
export function foldLivePage(
  older: Message[],
  previous: readonly Message[],
  page: readonly Message[],
): { older: Message[]; restart: boolean } {
  const known = previous.filter((row) => !isUnsentMessage(row));
  const gone = addedRows(page, known);
  if (gone.length === known.length) return { older: [], restart: true };
  const times = page
    .filter((row) => !isUnsentMessage(row))
    .map((row) => Date.parse(row.created_at));
  const floor = Math.min(...times);
  // What is newer than the page's oldest row and not in it was taken away by the server.
  const slid = addedRows(older, gone).filter((row) => !(Date.parse(row.created_at) > floor));
  return { older: [...older, ...slid], restart: false };
}

export function olderPaging(
  { next_before_created_at: created_at, next_before_id: id, has_more }: MessagePage,
  count: number,
): Pick<ThreadSnapshot, 'cursor' | 'hasMore'> {
  const cursor = created_at && id ? { created_at, id } : null;
  return { cursor, hasMore: cursor !== null && (has_more ?? count > 0) };
}

export function prependOlderPage(older: Message[], newestFirst: readonly Message[]): Message[] {
  return [...addedRows(older, newestFirst.toReversed()), ...older];
}

/** None of it can be told apart or answered without its id. */
const messagesOf = ({ messages }: MessagePage) => messages.filter(({ id }) => id);

export function withLivePage(held: ThreadSnapshot | undefined, page: MessagePage): ThreadSnapshot {
  const live = messagesOf(page).toReversed();
  const { older, restart } = foldLivePage(held?.older ?? [], held?.live ?? [], live);
  const paging = held && !restart ? held : olderPaging(page, live.length);
  return { older, live, cursor: paging.cursor, hasMore: paging.hasMore };
}

export function withOlderPage(held: ThreadSnapshot, page: MessagePage): ThreadSnapshot {
  return {
    ...held,
    older: prependOlderPage(held.older, messagesOf(page)),
    ...olderPaging(page, page.messages.length),
  };
}

// ---- Changes made here ----

export function patchRows(held: ThreadSnapshot, change: (row: Message) => Message): ThreadSnapshot {
  return { ...held, older: held.older.map(change), live: held.live.map(change) };
}

/** A message that the server has just taken, or its new form. */
export function withMessage(held: ThreadSnapshot, message: Message): ThreadSnapshot {
  const isKnown = threadRows(held.older, held.live).some(({ id }) => id === message.id);
  if (isKnown) return patchRows(held, (row) => (row.id === message.id ? message : row));
  const [first] = held.live;
  // It stands on a page that is not held.
  if (first && Date.parse(message.created_at) < Date.parse(first.created_at)) return held;
  return { ...held, live: [...held.live, message] };
}

/** For a conversation that nobody looks at: keeps the newest of its older rows. */
export function trimSnapshot(
  snapshot: ThreadSnapshot,
  max = MAX_CACHED_OLDER_ROWS,
): ThreadSnapshot {
  if (snapshot.older.length <= max) return snapshot;
  const older = snapshot.older.slice(snapshot.older.length - max);
  const oldest = older[0] ?? snapshot.live[0];
  if (!oldest) return snapshot;
  const { created_at, id } = oldest;
  return { ...snapshot, older, cursor: { created_at, id }, hasMore: true };
}
