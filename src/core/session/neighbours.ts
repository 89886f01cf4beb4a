import type { AppLocale } from '../records/account';

/** What the session needs of the rooms above core; they hand it in while the app starts. */
export type SessionNeighbours = {
  /** Brings the account's language and this device's together. */
  syncLocaleToServer(userId: string, accountLocale: AppLocale | undefined): unknown;

  seedBadgesFromDevice(): unknown;
  resetUnread(): unknown;

  clearSavedContent(): unknown;
  clearFavorites(): unknown;
  /** Unsent messages and unfinished listings, in memory and on the device. */
  clearChatDrafts(): unknown;
  clearThreadSnapshots(): unknown;
  clearAttachmentLinks(): unknown;

  hasSeenNotificationPriming(): Promise<boolean>;
  markNotificationPrimingSeen(): unknown;
  markNotificationPrimingDeclined(): unknown;
  getPushPermissionState(): Promise<'on' | 'off' | 'unavailable'>;
  registerForPush(): unknown;
  unregisterFromPush(): Promise<unknown>;

  googleSignInAvailable(): boolean;
};

const nothing = () => undefined;

let neighbours: SessionNeighbours = {
  syncLocaleToServer: nothing,
  seedBadgesFromDevice: nothing,
  resetUnread: nothing,
  clearSavedContent: nothing,
  clearFavorites: nothing,
  clearChatDrafts: nothing,
  clearThreadSnapshots: nothing,
  clearAttachmentLinks: nothing,
  hasSeenNotificationPriming: async () => true,
  markNotificationPrimingSeen: nothing,
  markNotificationPrimingDeclined: nothing,
  getPushPermissionState: async () => 'unavailable',
  registerForPush: nothing,
  unregisterFromPush: async () => undefined,
  googleSignInAvailable: () => false,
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
