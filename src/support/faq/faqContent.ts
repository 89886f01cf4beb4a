import { SITE_HOST, SITE_ORIGIN } from '@/core/config';
import { MILESTONE_REVIEW, ORDER_REVIEW } from '@/core/orders/reviewTime';
import { SUPPORT_EMAIL } from '@/signin/closedAccount';
import {
  clearanceDaysText,
  feePercentText,
  formatIqd,
  minimumPayoutText,
  PLATFORM_FEE_PERCENT,
} from '@/ui/money';
import type { FaqEntry, FaqSection } from './faqEntry';
import { faqSections } from './faqSections';

const SAMPLE_PRICE_IQD = 50_000;
const KEPT_PERCENT = 100 - PLATFORM_FEE_PERCENT;

const inBoth = (write: (ar: boolean) => string) => ({ ar: write(true), en: write(false) });

export const FAQ_SECTIONS: FaqSection[] = faqSections({
  site: inBoth(() => SITE_HOST),
  mail: inBoth(() => SUPPORT_EMAIL),
  fee: inBoth((ar) => feePercentText(ar)),
  kept: inBoth((ar) => feePercentText(ar, KEPT_PERCENT)),
  price: inBoth((ar) => formatIqd(SAMPLE_PRICE_IQD, ar)),
  earnings: inBoth((ar) => formatIqd((SAMPLE_PRICE_IQD * KEPT_PERCENT) / 100, ar)),
  clearance: inBoth((ar) => clearanceDaysText(ar)),
  minimum: inBoth((ar) => minimumPayoutText(ar)),
  review: ORDER_REVIEW,
  milestoneReview: MILESTONE_REVIEW,
});

export const ALL_FAQS: FaqEntry[] = FAQ_SECTIONS.flatMap(({ faqs }) => faqs);

/** The entry on the website's page of questions, which picks the language itself. */
export function faqUrl(id: string): string {
  return `${SITE_ORIGIN}/faq#${id}`;
}
