import type { QuickReply } from '@/core/records/people';

export const QUICK_REPLIES_MAX = 10;
/** In UTF-16 code units, like the next one. */
export const QUICK_REPLY_LABEL_MAX = 50;
export const QUICK_REPLY_BODY_MAX = 500;

export type ReplyTexts = Pick<QuickReply, 'label' | 'body'>;

export const tidyReply = ({ label, body }: ReplyTexts): ReplyTexts => ({
  label: label.trim(),
  body: body.trim(),
});

/** What an edit sends; both texts when nothing is known of the reply any more. */
export function replyChanges(typed: ReplyTexts, saved: ReplyTexts | undefined) {
  const { label, body } = tidyReply(typed);
  return {
    ...(label !== saved?.label && { label }),
    ...(body !== saved?.body && { body }),
  };
}

export const isLikeReply = (one: ReplyTexts, other: ReplyTexts) =>
  one.label === other.label && one.body === other.body;
