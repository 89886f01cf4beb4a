import type { IconName } from '@/ui/Icon';

/** The first rule that fits wins. */
const ICON_RULES: [RegExp, IconName][] = [
  [/^proposal_/, 'proposals'],
  [/^(contract|milestone)_/, 'contracts'],
  [/^(payment|payout)_/, 'earnings'],
  [/^(chargeback_|dispute_|chat_violation)/, 'alert'],
  [/^(enforcement_notice|order_staff_update)$/, 'privacy'],
  [/^(review_received|seller_level_)/, 'reviews'],
  [/^new_message$/, 'quick-replies'],
  [/^service_/, 'services'],
  [/^order_/, 'orders'],
  [/^(job|buyer_request)_/, 'projects'],
  [/^user_registered$/, 'profile'],
];

export function notificationIconName(type: string): IconName {
  return ICON_RULES.find(([rule]) => rule.test(type))?.[1] ?? 'bell';
}
