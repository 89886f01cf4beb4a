import type { ListingLimits } from '@/core/records/account';
import { fullLimitNotice, isListingLimits, limitRows } from './listingLimits';

type Changes = { [Kind in keyof ListingLimits]?: Partial<ListingLimits[Kind]> };

const limits = ({ services, projects }: Changes = {}): ListingLimits => ({
  services: {
    total: { used: 3, limit: 1200 },
    review_queue: { used: 1, limit: 5 },
    daily: { used: 2, limit: null },
    ...services,
  },
  projects: {
    open: { used: 1, limit: 3 },
    daily: { used: 0, limit: 5 },
    hired_before: false,
    ...projects,
  },
});

test('a limit that does not exist has no cell, one of 0 is full', () => {
  expect(limitRows('services', limits(), false)).toEqual([
    { label: 'Listings', value: '3 of 1,200', full: false },
    { label: 'Waiting for review', value: '1 of 5', full: false },
  ]);
  const none = limits({ services: { total: { used: 0, limit: 0 } } });
  expect(limitRows('services', none, true)[0]).toEqual({
    label: 'الخدمات',
    value: '٠ من ٠',
    full: true,
  });
});

const SATURDAY = new Date(2027, 0, 2, 14, 5).toISOString();
const full = { used: 5, limit: 5 };

test.each<[string, 'services' | 'projects', Changes, RegExp | null]>([
  ['nothing full', 'services', {}, null],
  ['total before daily', 'services', { services: { total: full, daily: full } }, /all 5 listings/],
  ['the queue', 'services', { services: { review_queue: full } }, /5 listings waiting/],
  ['a day without its end', 'services', { services: { daily: full } }, /limit\. Drafts are saved/],
  [
    'a day',
    'services',
    { services: { daily: { ...full, frees_at: SATURDAY } } },
    /next one Sat,? 14:05\. Drafts/,
  ],
  [
    'before a first hire',
    'projects',
    { projects: { open: full } },
    /goes up after your first hire/,
  ],
  [
    'later',
    'projects',
    { projects: { open: full, hired_before: true } },
    /your account\..*another\.$/,
  ],
])('%s', (_what, kind, changes, notice) => {
  const told = fullLimitNotice(kind, limits(changes), false);
  if (notice) expect(told).toMatch(notice);
  else expect(told).toBeNull();
});

test.each([
  ['everything', limits(), true],
  ['no projects', { services: limits().services }, false],
  ['a meter without its number', limits({ services: { daily: {} as never } }), false],
  ['nothing', null, false],
])('an answer with %s', (_what, answer, isWhole) => {
  expect(isListingLimits(answer)).toBe(isWhole);
});
