import type { CustomOfferDraft } from '@/core/api/messagesApi';
import type { CustomOffer, Message } from '@/core/records/messages';
import { isCustomOfferMessage } from '../messages/messageKinds';
import { patchRows, type ThreadSnapshot, threadRows } from './threadRows';

/** Changes the offer that a message carries. */
export function withOffer(
  held: ThreadSnapshot,
  messageId: string,
  change: Partial<CustomOffer>,
): ThreadSnapshot {
  return patchRows(held, (row) => {
    if (row.id !== messageId || !isCustomOfferMessage(row)) return row;
    const [offer, ...others] = row.attachments;
    return { ...row, attachments: [{ ...offer, ...change }, ...others] };
  });
}

export function offerIn(held: ThreadSnapshot, messageId: string): CustomOffer | undefined {
  const row = threadRows(held.older, held.live).find(({ id }) => id === messageId);
  return row && isCustomOfferMessage(row) ? row.attachments[0] : undefined;
}

/** The person's offer that says the same, and was not there before its first press. */
export function findSentOffer(
  held: ThreadSnapshot,
  draft: CustomOfferDraft,
  { senderId, knownIds }: { senderId: string; knownIds: readonly string[] },
): Message | undefined {
  return held.live.find((row) => {
    if (!isCustomOfferMessage(row) || row.sender?.id !== senderId || knownIds.includes(row.id)) {
      return false;
    }
    const [offer] = row.attachments;
    return (
      offer.status === 'pending' &&
      (Object.keys(draft) as (keyof CustomOfferDraft)[]).every((key) => offer[key] === draft[key])
    );
  });
}
