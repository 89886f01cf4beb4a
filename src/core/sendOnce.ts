import { isAxiosError } from 'axios';
import { isRefusal } from './api/errorBody';
import { useConnectivity } from './connectivity';
import { noteOpenEnd } from './lateOutcome';
import { recallLastKnown, rememberLastKnown } from './live/lastKnown';
import { writeRead } from './serverRead';

/**
 * Sends what no screen reads by itself. Where the answer is lost, `look` asks for the record that
 * tells by `isDone` whether it was done, and that is given in its place.
 */
export async function sendAndLook<Seen, Sent>(
  key: string,
  send: () => Promise<Sent>,
  look: () => Promise<Seen>,
  isDone: (seen: Seen, failure: unknown) => boolean,
): Promise<Sent | Seen> {
  const how = { show: (held: Seen) => held, isDone };
  const { answer, value } = await writeRead<Seen, Sent>(key, { ask: look }, send, how);
  return answer ?? (value as Seen);
}

/** The same for something new, which is looked for among what was made since the first try. */
export async function makeOnce<Found extends object, Made extends object>(
  key: string,
  find: (firstTriedAt: number) => Promise<Found | null | undefined>,
  send: () => Promise<Made>,
): Promise<Made | Found> {
  const triedKey = `${key}/tried`;
  const firstTriedAt = recallLastKnown<number>(triedKey) ?? Date.now();
  rememberLastKnown(triedKey, firstTriedAt);
  const forgetTries = () => rememberLastKnown(triedKey, undefined);
  try {
    const look = async () => (await find(firstTriedAt)) ?? null;
    const isFound = (found: Found | null, failure: unknown) =>
      found !== null && !isRefusal(failure);
    const made = await sendAndLook(key, send, look, isFound);
    forgetTries();
    return made as Made | Found;
  } catch (failure) {
    if (isRefusal(failure)) forgetTries();
    throw failure;
  }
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
