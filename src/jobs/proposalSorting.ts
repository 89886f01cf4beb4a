/** In which order a project's proposals stand. */
import type { ProposalSort } from '@/core/api/proposalsApi';
import type { Proposal } from '@/core/records/projects';

export const SERVER_SORTS: readonly ProposalSort[] = [
  'best_match',
  'newest',
  'bid_low',
  'bid_high',
  'rating',
];

/** The order asked of the server, which can't read delivery times. */
export const serverSort = (key: string): ProposalSort =>
  SERVER_SORTS.find((known) => known === key) ?? 'newest';

type Sorted = {
  estimated_duration?: string | null;
  freelancer?: Partial<Pick<Proposal['freelancer'], 'avg_rating'>> | null;
};

/** The loaded proposals as they are shown: a page that comes later may bring a better one. */
export function sortProposals<T extends Sorted>(proposals: T[], key: string): T[] {
  if (key === 'rating') {
    const rating = (one: T) => one.freelancer?.avg_rating ?? 0;
    return [...proposals].sort((a, b) => rating(b) - rating(a));
  }
  if (key === 'delivery') {
    const days = new Map(proposals.map((one) => [one, deliveryDays(one.estimated_duration)]));
    return [...proposals].sort((a, b) => {
      const [first, second] = [days.get(a) ?? null, days.get(b) ?? null];
      if (first === null || second === null)
        return Number(first === null) - Number(second === null);
      return first - second;
    });
  }
  return proposals;
}

/** The first unit that a text names decides. */
const UNITS: readonly [days: number, words: readonly string[]][] = [
  [1, ['يوم', 'أيام', 'ايام', 'day']],
  [7, ['أسبوع', 'اسبوع', 'أسابيع', 'اسابيع', 'week']],
  [30, ['شهر', 'أشهر', 'اشهر', 'month']],
];

/** Arabic says "two days" in one word. */
const DUALS: readonly [days: number, words: readonly string[]][] = [
  [2, ['يومان', 'يومين']],
  [14, ['أسبوعان', 'اسبوعان', 'أسبوعين', 'اسبوعين']],
  [60, ['شهران', 'شهرين']],
];

const daysNamedIn = (text: string, table: typeof UNITS): number | null =>
  table.find(([, words]) => words.some((word) => text.includes(word)))?.[0] ?? null;

/** Days in a seller's own words, such as "2 weeks" or "شهر واحد"; null when they tell none. */
export function deliveryDays(duration: string | null | undefined): number | null {
  if (!duration) return null;
  const text = duration
    .replace(/[٠-٩]/g, (digit) => String(digit.charCodeAt(0) - 0x0660))
    .toLowerCase();
  const [, count, word = ''] = /(\d+(?:\.\d+)?)\s*([^\d\s]+)/.exec(text) ?? [];
  const unit = daysNamedIn(word, UNITS);
  if (count && unit) return Math.round(Number(count) * unit);
  return daysNamedIn(text, DUALS) ?? daysNamedIn(text, UNITS);
}
