import { isAr } from '@/core/words';

/** A point that reviewers would send the listing back for, or would like better. */
export type PrecheckItem = {
  code: string;
  /** "high", "medium", "low" or "info". */
  severity?: string | null;
  /** The listing can't be sent with it. */
  blocking?: boolean;
  ar?: string | null;
  en?: string | null;
};

/** Blocking points are never cut. */
const MAX_ITEMS = 5;

const SEVERITIES = ['high', 'medium', 'low', 'info'];
const rank = ({ severity }: PrecheckItem) => {
  const place = SEVERITIES.indexOf(severity ?? '');
  return place < 0 ? SEVERITIES.length : place;
};

/** In the interface's language, or in the other one where that is all there is. */
export function precheckItemText({ ar, en }: PrecheckItem): string {
  const [own, other] = isAr ? [ar, en] : [en, ar];
  return own?.trim() || other?.trim() || '';
}

export const isBlockingPrecheckItem = (item: PrecheckItem): boolean => item.blocking === true;

/** What blocks comes first, then the gravest; of equals the server's order holds. */
export function precheckItemsToShow(items: unknown): PrecheckItem[] {
  if (!Array.isArray(items)) return [];
  const worded = (items as (PrecheckItem | null)[])
    .filter((item) => !!item && precheckItemText(item) !== '')
    .sort((one, other) => rank(one!) - rank(other!)) as PrecheckItem[];
  const blocking = worded.filter(isBlockingPrecheckItem);
  const advice = worded.filter((item) => !isBlockingPrecheckItem(item));
  return [...blocking, ...advice.slice(0, Math.max(0, MAX_ITEMS - blocking.length))];
}
