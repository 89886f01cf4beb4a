import type { FreelancerProfile } from '@/core/records/account';

function inBothLanguages(check: (texts: typeof import('./profileTexts'), ar: boolean) => void) {
  for (const isRtl of [false, true]) {
    jest.isolateModules(() => {
      jest.doMock('@/device/direction', () => ({ isRtl }));
      check(require('./profileTexts') as typeof import('./profileTexts'), isRtl);
    });
  }
}

test.each([
  [0, '1m', 'دقيقة'],
  [0.25, '15m', '١٥ دقيقة'],
  [0.999, '60m', '٦٠ دقيقة'],
  [1.4, '1h', 'ساعة'],
  [2, '2h', 'ساعتين'],
  [23.5, '24h', '٢٤ ساعة'],
  [35, '1d', 'يوم'],
  [36, '2d', 'يومين'],
  [72, '3d', '٣ أيام'],
])('an answer within %d hours reads %s', (hours, english, arabic) => {
  inBothLanguages(({ formatResponseTime }, ar) => {
    expect(formatResponseTime(hours)).toBe(ar ? arabic : english);
  });
});

const nobody = {
  title: '',
  skills: [] as string[],
  is_seller: false,
  primary_role: 'client',
  avg_rating: 0,
  total_reviews: 0,
  total_completed_orders: 0,
  completion_rate: 0.956,
  avg_response_time_hours: null,
} as unknown as FreelancerProfile;

test.each([
  ['a new seller', {}, ['Rating New', 'Orders 0']],
  [
    'four orders and one review',
    { avg_rating: 4.86, total_reviews: 1, total_completed_orders: 4, avg_response_time_hours: 2 },
    ['Rating 4.9* (1 review)', 'Orders 4', 'Response 2h'],
  ],
  [
    'reviews in both roles',
    { total_completed_orders: 5, buyer_total_reviews: 2, buyer_avg_rating: 5 },
    ['As seller New', 'As buyer 5.0* (2 reviews)', 'Orders 5', 'Completion 96%'],
  ],
])('the figures of %s', (_who, changes, figures) => {
  jest.isolateModules(() => {
    jest.doMock('@/device/direction', () => ({ isRtl: false }));
    const { trustFigures } = require('./profileTexts') as typeof import('./profileTexts');
    const drawn = trustFigures({ ...nobody, ...changes }).map(
      ({ label, value, starred, detail }) =>
        `${label} ${value}${starred ? '*' : ''}${detail ? ` ${detail}` : ''}`,
    );
    expect(drawn).toEqual(figures);
  });
});

test.each([
  [{}, 'Buyer'],
  [{ title: 'Translator' }, 'Seller'],
  [{ skills: ['Excel'] }, 'Seller'],
  [{ total_completed_orders: 1 }, 'Seller'],
  [{ primary_role: 'freelancer' as const }, 'Seller'],
  [{ primary_role: 'admin' as const }, null],
])('who has %j counts as %s', (changes, role) => {
  jest.isolateModules(() => {
    jest.doMock('@/device/direction', () => ({ isRtl: false }));
    const { roleLabel } = require('./profileTexts') as typeof import('./profileTexts');
    expect(roleLabel({ ...nobody, ...changes })).toBe(role);
  });
});
