import { SITE_ORIGIN } from '@/core/config';
import type { SupportTabCounts } from '@/core/records/support';

const ADMIN_WEB_URL = `${SITE_ORIGIN}/admin`;
export const SUPPORT_ADMIN_PANEL_URL = `${ADMIN_WEB_URL}?tab=support`;

/** Work that waits on the administration's web site. */
export type AttentionItem = {
  id: string;
  /** Where it is done there. */
  tab: string;
  count: number;
  ar: string;
  en: string;
};

type Rule = Omit<AttentionItem, 'count'> & {
  counts: (keyof SupportTabCounts)[];
  adminsOnly?: true;
};

const RULES: readonly Rule[] = [
  { id: 'disputes', tab: 'disputes', counts: ['disputes_open'], ar: 'نزاعات', en: 'Disputes' },
  { id: 'reports', tab: 'reports', counts: ['reports_pending'], ar: 'بلاغات', en: 'Reports' },
  {
    id: 'violations',
    tab: 'users',
    counts: ['violations_unreviewed'],
    ar: 'مخالفات',
    en: 'Violations',
  },
  {
    id: 'projects',
    tab: 'jobs',
    counts: ['jobs_pending_review', 'jobs_flagged'],
    ar: 'مشاريع للمراجعة',
    en: 'Projects to review',
  },
  {
    id: 'guest_support',
    tab: 'support',
    counts: ['guest_support_open'],
    ar: 'رسائل دعم بدون حساب',
    en: 'Signed-out support',
  },
  {
    id: 'services',
    tab: 'services',
    counts: ['services_pending'],
    ar: 'خدمات للمراجعة',
    en: 'Services to review',
    adminsOnly: true,
  },
  {
    id: 'refunds',
    tab: 'payouts',
    counts: ['refunds_processing'],
    ar: 'استردادات للدفع',
    en: 'Refunds to pay',
    adminsOnly: true,
  },
  {
    id: 'payouts',
    tab: 'payouts',
    counts: ['payouts_processing'],
    ar: 'سحوبات',
    en: 'Payouts',
    adminsOnly: true,
  },
  {
    id: 'approvals',
    tab: 'approvals',
    counts: ['approvals_pending'],
    ar: 'موافقات سحب',
    en: 'Payout approvals',
    adminsOnly: true,
  },
];

export function attentionItems(counts: SupportTabCounts, isAdmin: boolean): AttentionItem[] {
  return RULES.filter(({ adminsOnly }) => isAdmin || !adminsOnly)
    .map(({ counts: names, adminsOnly: _, ...item }) => ({
      ...item,
      count: names.reduce((sum, name) => sum + (counts[name] ?? 0), 0),
    }))
    .filter(({ count }) => count > 0);
}

export function attentionUrl({ tab }: AttentionItem): string {
  return `${ADMIN_WEB_URL}?tab=${tab}`;
}
