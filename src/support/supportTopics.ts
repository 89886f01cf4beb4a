import type { SupportCategory } from '@/core/records/support';
import { t } from '@/core/words';
import type { IconName } from '@/ui/Icon';

export type Topic<Value extends string> = { value: Value; label: string; icon?: IconName };

const ACCOUNT = { value: 'account', label: t('الحساب', 'Account'), icon: 'profile' } as const;
const PAYMENT = { value: 'payment', label: t('الدفع', 'Payment'), icon: 'payout' } as const;
const ORDER = { value: 'order', label: t('الطلب', 'Order') } as const;
const PAYOUT = { value: 'payout', label: t('سحب الأرباح', 'Payout'), icon: 'earnings' } as const;
const DISPUTE = { value: 'dispute', label: t('نزاع', 'Dispute'), icon: 'dispute' } as const;
const OTHER = { value: 'other', label: t('أخرى', 'Other') } as const;

/** What a signed-in person can write about. */
export const MEMBER_TOPICS: Topic<SupportCategory>[] = [
  ACCOUNT,
  PAYMENT,
  { ...ORDER, icon: 'orders' },
  PAYOUT,
  DISPUTE,
  { ...OTHER, icon: 'quick-replies' },
];

/** An appeal is a topic of its own only on this form: the support team gets it as "account". */
export type GuestTopic = SupportCategory | 'appeal';

export const GUEST_TOPICS: Topic<GuestTopic>[] = [
  ACCOUNT,
  PAYMENT,
  { ...ORDER, icon: 'cart' },
  PAYOUT,
  DISPUTE,
  { ...OTHER, icon: 'message' },
  {
    value: 'appeal',
    label: t('اعتراض على تعليق أو خصم', 'Appeal a suspension or deduction'),
    icon: 'edit',
  },
];
