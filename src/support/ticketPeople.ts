import { SUPPORT_CATEGORY_LABELS } from '@/chat/tickets/ticketWords';
import type { SupportCategory, SupportTicket } from '@/core/records/support';
import { bidiIsolate, say, t } from '@/core/words';

type Named = { first_name: string; last_name?: string; username: string };

/** Whole name, or the username of those who gave none. */
export function wholeNameOf({ first_name, last_name = '', username }: Named): string {
  return `${first_name} ${last_name}`.trim() || username;
}

/** A username together with its sign, which else would wander to its other end in Arabic. */
export function handleOf(username: string): string {
  return t(bidiIsolate(`@${username}`), `@${username}`);
}

/** Null for a category that this version does not know. */
export function categoryOf({ support_category: category }: SupportTicket): string | null {
  return category && Object.hasOwn(SUPPORT_CATEGORY_LABELS, category)
    ? say(SUPPORT_CATEGORY_LABELS[category as SupportCategory])
    : null;
}
