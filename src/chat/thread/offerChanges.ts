import type { CustomOfferDraft } from '@/core/api/messagesApi';
import type { CustomOffer, CustomOfferStatus, Message } from '@/core/records/messages';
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

/** Withdrawn or run out, the same offer may well be meant to go out anew. */
const STANDING: ReadonlySet<CustomOfferStatus> = new Set(['pending', 'accepted', 'declined']);

/** Tells the person's own offer that says the same; the buyer may have answered it by now. */
export const isSentOffer = (draft: CustomOfferDraft, senderId: string) => (row: Message) => {
  if (!isCustomOfferMessage(row) || row.sender?.id !== senderId) return false;
  const [offer] = row.attachments;
  const fields = Object.keys(draft) as (keyof CustomOfferDraft)[];
  return STANDING.has(offer.status) && fields.every((key) => offer[key] === draft[key]);
};
