import { getItem, removeItem, setItem } from '@/device/keyValue';
import { resetHomeSummaryCache } from '../api/usersApi';
import { clearListSnapshots } from '../listSnapshots';
import { useNavStore } from '../navigation';
import { clearActiveMode } from './activeMode';
import { quietly, sessionNeighbours } from './neighbours';

/** Whose unsent messages and unfinished listings lie on this device. */
const DRAFT_OWNER_KEY = 'nuvel.draft_owner';

/** Everything that the app remembers of one person, except unsent work. */
export function clearPersonalContent(): void {
  const neighbours = sessionNeighbours();
  void quietly(() => neighbours.clearSavedContent());
  resetHomeSummaryCache();
  clearListSnapshots();
  void quietly(() => useNavStore.getState().resetAll());
  void quietly(clearActiveMode);
  void quietly(() => neighbours.clearFavorites());
  void quietly(() => neighbours.clearThreadSnapshots());
  void quietly(() => neighbours.clearAttachmentLinks());
  void quietly(() => neighbours.resetUnread());
}

export async function clearDrafts(): Promise<void> {
  void quietly(() => sessionNeighbours().clearChatDrafts());
  await quietly(() => removeItem(DRAFT_OWNER_KEY));
}

/**
 * Call it before a person's first signed-in screen. Unsent work outlives a session that died, but
 * only for its owner: when somebody else comes, it goes, with all else that was left behind.
 */
export async function makeRoomFor(userId: string): Promise<void> {
  const owner = await getItem(DRAFT_OWNER_KEY).catch(() => 'unknown');
  if (owner === userId) return;
  if (owner !== null) {
    void quietly(() => sessionNeighbours().clearChatDrafts());
    clearPersonalContent();
  }
  await quietly(() => setItem(DRAFT_OWNER_KEY, userId));
}
