import { SUPPORT_CATEGORY_LABELS } from '@/chat/tickets/ticketWords';
import type { SupportCategory, SupportTicket } from '@/core/records/support';
import { bidiIsolate, say, t } from '@/core/words';

type Named = { first_name?: string | null; last_name?: string | null; username?: string | null };

/** Whole name, or the username of those who gave none. */
export function wholeNameOf(person: Named | null | undefined): string {
  const { first_name, last_name, username } = person ?? {};
  return [first_name, last_name].filter(Boolean).join(' ').trim() || username || '';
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
