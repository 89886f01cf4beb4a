/** A question that people ask often, answered in both languages as one plain paragraph. */
export type FaqEntry = {
  /** Also the entry's anchor on the website's page of questions. */
  id: string;
  q_en: string;
  q_ar: string;
  a_en: string;
  a_ar: string;
  /** The website's help page that treats the topic at length. */
  href?: string;
};

export type FaqSection = { key: string; en: string; ar: string; faqs: FaqEntry[] };
