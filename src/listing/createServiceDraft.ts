import { onOwnerGone } from '@/core/personalMemory';
import { allKeys, removeItem, removeItems } from '@/device/keyValue';

const DRAFT_KEY_START = 'create-service-draft.v1:';

/** Removes a person's unfinished listing from the device; without an id, everybody's. */
export async function clearCreateServiceDraft(userId?: string): Promise<void> {
  try {
    if (userId) await removeItem(DRAFT_KEY_START + userId);
    else await removeItems((await allKeys()).filter((key) => key.startsWith(DRAFT_KEY_START)));
  } catch {
    // The store can't be reached, and nothing can be read from it either.
  }
}

onOwnerGone(() => clearCreateServiceDraft());
