/** The site's page of questions: the app's own, each under the anchor that the app leads to. */
import { faqSections } from '@/support/faq/faqSections';
import { PLATFORM_FEE_PERCENT } from '../money/ledger';
import { money, type SitePage } from './sheet';

const SAMPLE_PRICE_IQD = 50_000;

const same = (text: string) => ({ ar: text, en: text });
const percent = (value: number) => ({ ar: `${value.toLocaleString('ar-IQ')}٪`, en: `${value}%` });
const kept = 100 - PLATFORM_FEE_PERCENT;

const sections = faqSections({
  site: same('nuvel.example'),
  mail: same('support@nuvel.example'),
  fee: percent(PLATFORM_FEE_PERCENT),
  kept: percent(kept),
  price: money(SAMPLE_PRICE_IQD),
  earnings: money((SAMPLE_PRICE_IQD * kept) / 100),
  clearance: { ar: '٧ أيام', en: '7 days' },
  minimum: money(10_000),
  review: { ar: '٣ أيام', en: '3 days' },
  milestoneReview: { ar: '١٠ أيام', en: '10 days' },
});

export const FAQ_PAGE: SitePage = {
  title: { ar: 'الأسئلة الشائعة', en: 'Common questions' },
  parts: sections.flatMap(({ faqs }) =>
    faqs.map(({ id, q_ar, a_ar, q_en, a_en }) => ({ id, ar: [q_ar, a_ar], en: [q_en, a_en] })),
  ),
};
