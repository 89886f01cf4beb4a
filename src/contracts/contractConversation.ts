import { errorAnswer } from '@/core/api/errorBody';
import type { messagesApi } from '@/core/api/messagesApi';

const PAGE_SIZE = 50;
const MAX_PAGES = 10;
const MISSING: readonly number[] = [404, 405, 422];

/** The server does not know the call; it would answer "none" otherwise. */
export function isMissingRoute(failure: unknown): boolean {
  const status = errorAnswer(failure)?.status;
  return status !== undefined && MISSING.includes(status);
}

type Messages = Pick<typeof messagesApi, 'lookupContractConversation' | 'listConversations'>;

/** Null when the two have not talked in it yet. */
export async function findContractConversation(
  contractId: string,
  api: Messages,
): Promise<string | null> {
  try {
    return await api.lookupContractConversation(contractId);
  } catch (failure) {
    if (!isMissingRoute(failure)) throw failure;
    return searchList(contractId, api);
  }
}

async function searchList(contractId: string, api: Messages): Promise<string | null> {
  for (let page = 1; page <= MAX_PAGES; page++) {
    const { conversations, total_pages: pages } = await api.listConversations({
      page,
      page_size: PAGE_SIZE,
    });
    const found = conversations.find((one) => (one.contract_id ?? one.contract?.id) === contractId);
    if (found) return found.id;
    if (conversations.length === 0 || (pages && page >= pages)) return null;
  }
  return null;
}
