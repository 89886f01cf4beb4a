import type { AppLocale } from '../records/account';

/** What the session sets going in the rooms above core; they hand it in while the app starts. */
export type SessionNeighbours = {
  /** Brings the account's language and this device's together. */
  syncLocaleToServer(userId: string, accountLocale: AppLocale | undefined): unknown;
  seedBadgesFromDevice(): unknown;
  /** Signs this device up for the person's pushes, or calls back when they must be asked first. */
  startPush(ask: () => void): unknown;
  /** The token is that of the session that wants no more of them, where it still has one. */
  stopPush(accessToken?: string): Promise<unknown>;
  /** The question was answered; `seen` is false for "not now". */
  notePrimingAnswer(seen: boolean): unknown;
  /** Somebody has signed in without the second step that their account asked for before. */
  tellSecondStepGone(): unknown;
};

const nothing = () => undefined;

let neighbours: SessionNeighbours = {
  syncLocaleToServer: nothing,
  seedBadgesFromDevice: nothing,
  startPush: nothing,
  stopPush: async () => undefined,
  notePrimingAnswer: nothing,
  tellSecondStepGone: nothing,
};

export function setSessionNeighbours(handedIn: SessionNeighbours): void {
  neighbours = handedIn;
}

export function sessionNeighbours(): SessionNeighbours {
  return neighbours;
}

/** Runs work whose failure is not the session's matter; what it does at once is done on return. */
export async function quietly(work: () => unknown): Promise<void> {
  try {
    await work();
  } catch {
    // A neighbour that fails must not keep a session from starting or ending.
  }
}
