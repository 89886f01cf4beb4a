import type { Proposal } from '@/core/records/projects';
import { t } from '@/core/words';
import { LETTER_MIN, typedBid } from './proposalRules';

/** A proposal that was sent, as its seller changes it. */
export type OfferForm = { price: string; duration: string; letter: string };

export type OfferChanges = Partial<
  Pick<Proposal, 'bid_amount' | 'estimated_duration' | 'cover_letter'>
>;

type SentOffer = Pick<Proposal, 'bid_amount' | 'estimated_duration'> & {
  cover_letter?: string | null;
};

export function offerOf({ bid_amount, estimated_duration, cover_letter }: SentOffer): OfferForm {
  return {
    price: String(Math.round(bid_amount)),
    duration: estimated_duration ?? '',
    letter: cover_letter ?? '',
  };
}

/** What is new in it, or why it can't be saved. An emptied text stays as it was. */
export function offerChanges(
  { price, duration, letter }: OfferForm,
  sent: SentOffer,
): { changes: OfferChanges } | { problem: string } {
  const bid_amount = typedBid(price);
  if (bid_amount === null) {
    return { problem: t('أقل سعر ٥٬٠٠٠ د.ع.', 'The lowest price is 5,000 IQD.') };
  }
  const changes: OfferChanges = {};
  if (bid_amount !== Math.round(sent.bid_amount)) changes.bid_amount = bid_amount;

  const newDuration = duration.trim();
  if (newDuration && newDuration !== (sent.estimated_duration ?? '')) {
    changes.estimated_duration = newDuration;
  }
  const newLetter = letter.trim();
  if (newLetter && newLetter !== (sent.cover_letter ?? '').trim()) {
    if (newLetter.length < LETTER_MIN) {
      return {
        problem: t(
          'الرسالة التعريفية ٥٠ حرفاً على الأقل.',
          'The cover letter is at least 50 characters.',
        ),
      };
    }
    changes.cover_letter = newLetter;
  }
  return { changes };
}

/** Whether the server has the changes, when its answer was lost. */
export function hasChanges(fresh: Proposal, changes: Partial<Proposal>): boolean {
  const names = Object.keys(changes) as (keyof Proposal)[];
  return names.every((name) => JSON.stringify(fresh[name]) === JSON.stringify(changes[name]));
}
