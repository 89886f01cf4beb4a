import { SITE_ORIGIN } from '@/core/config';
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

/** In the order of the website's page; among equally good answers the earlier one is offered first. */
export const FAQ_SECTIONS: FaqSection[] = [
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

export const ALL_FAQS: FaqEntry[] = FAQ_SECTIONS.flatMap(({ faqs }) => faqs);

/** The entry on the website's page of questions, which picks the language itself. */
export function faqUrl(id: string): string {
  return `${SITE_ORIGIN}/faq#${id}`;
}
