import { AR_UNITS, arabicCount } from '../words';

/** After that many days without a word from the buyer a delivered order completes by itself. */
export const AUTO_COMPLETE_DAYS = 3;
/** The same for the work of a milestone. */
const MILESTONE_DAYS = 10;

const inWords = (days: number) => ({ ar: arabicCount(days, AR_UNITS.day), en: `${days} days` });

/** "3 days": all texts that tell them take them from here. */
export const ORDER_REVIEW = inWords(AUTO_COMPLETE_DAYS);
export const MILESTONE_REVIEW = inWords(MILESTONE_DAYS);
