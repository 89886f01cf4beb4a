import { isAxiosError } from 'axios';
import { isRefusal } from '../api/errorBody';
import { useConnectivity } from '../connectivity';
import { noteOpenEnd } from './lateOutcome';
import { writeRead } from './serverRead';
import type { MayRepeat } from './sharedRead';

/**
 * For something new: what there was before its first press, such as the ids of its list. Whatever is
 * like it and has come since is its own, although no answer told so. A kept form knows this as long
 * as its words, also after the app's end.
 */
export type NoteTry = <V>(now: V) => { before: V; mayRepeat?: MayRepeat };

/**
 * For `isDone` where it knows a sent text only by its effect: refused, this one did not get through,
 * whatever had that effect, such as another text from the person's other phone.
 */
export const unlessRefused =
  <T>(isDone: (fresh: T) => boolean) =>
  (fresh: T, failure: unknown): boolean =>
    !isRefusal(failure) && isDone(fresh);

/**
 * Sends what no screen reads by itself. Where the answer is lost, `look` asks for the record that
 * tells by `isDone` whether it was done, and that is given in its place.
 */
export async function sendAndLook<Seen, Sent>(
  key: string,
  send: () => Promise<Sent>,
  look: () => Promise<Seen>,
  isDone: (seen: Seen, failure: unknown) => boolean,
  mayRepeat?: MayRepeat,
): Promise<Sent | Seen> {
  const how = { show: (held: Seen) => held, isDone, mayRepeat };
  const { answer, value } = await writeRead<Seen, Sent>(key, { ask: look }, send, how);
  return answer ?? (value as Seen);
}

/** The same for something new, which `find` looks for. */
export async function makeOnce<Found extends object, Made extends object>(
  key: string,
  find: () => Promise<Found | null | undefined>,
  send: () => Promise<Made>,
  mayRepeat?: MayRepeat,
): Promise<Made | Found> {
  const look = async () => (await find()) ?? null;
  const isFound = unlessRefused((found: Found | null) => found !== null);
  return (await sendAndLook(key, send, look, isFound, mayRepeat)) as Made | Found;
}

/** For what the server takes once, however often it comes: without an answer it goes out again. */
export function sendUntilHeard<A>(send: () => Promise<A>): Promise<A> {
  const gotOut = !useConnectivity.getState().offline;
  return send().catch((failure: unknown) => {
    if (!isAxiosError(failure) || isRefusal(failure)) throw failure;
    return send().catch((second: unknown) => {
      if (gotOut) noteOpenEnd(second);
      throw second;
    });
  });
}
