import { accountSection } from './accountQuestions';
import type { FaqEntry, FaqSection } from './faqEntry';
import { gettingStartedSection, hiringSection, whyNuvelSection } from './firstQuestions';
import { paymentsSection } from './moneyQuestions';
import {
  disputesSection,
  offPlatformSection,
  ordersSection,
  supportSection,
} from './orderQuestions';
import { sellingSection } from './sellingQuestions';

/** Figures and addresses that the answers name, as each language writes them. */
export type FaqFacts = Record<
  | 'site'
  | 'mail'
  | 'fee'
  | 'kept'
  | 'price'
  | 'earnings'
  | 'clearance'
  | 'minimum'
  | 'review'
  | 'milestoneReview',
  { ar: string; en: string }
>;

/**
 * In the order of the website's page; among equally good answers the earlier one is offered first.
 * The answers hold their facts in braces: the app and the website each fill in what holds for them.
 */
const SECTIONS: readonly FaqSection[] = [
  gettingStartedSection,
  hiringSection,
  sellingSection,
  accountSection,
  paymentsSection,
  ordersSection,
  disputesSection,
  offPlatformSection,
  supportSection,
  whyNuvelSection,
];

export function faqSections(facts: FaqFacts): FaqSection[] {
  const filled = (answer: string, language: 'ar' | 'en') =>
    answer.replace(/\{(\w+)\}/g, (braces, name) =>
      Object.hasOwn(facts, name) ? facts[name as keyof FaqFacts][language] : braces,
    );
  const withFacts = (entry: FaqEntry): FaqEntry => ({
    ...entry,
    a_ar: filled(entry.a_ar, 'ar'),
    a_en: filled(entry.a_en, 'en'),
  });
  return SECTIONS.map((section) => ({ ...section, faqs: section.faqs.map(withFacts) }));
}
