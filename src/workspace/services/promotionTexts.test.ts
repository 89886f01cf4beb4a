import type { ServicePromotion } from '@/core/records/services';
import {
  promotionDaysLeft,
  promotionStatusLine,
  promotionsByService,
  promotionViewsLine,
} from './promotionTexts';

const promotion = (fields: Partial<ServicePromotion>): ServicePromotion => ({
  service_id: 's1',
  state: 'running',
  starts_at: '2027-05-01T09:00:00Z',
  ends_at: '2027-05-31T09:00:00Z',
  remaining_seconds: 11 * 86_400,
  ...fields,
});

test.each<[Partial<ServicePromotion>, ar: string, en: string]>([
  [{}, 'مروّجة حتى ٣١ أيار، ١٢:٠٠ · بقي ١١ يوماً', 'Featured until 31 May, 12:00 · 11 days left'],
  [
    { state: 'paused', remaining_seconds: 1 },
    'الترويج متوقف مؤقتاً لأن الخدمة غير منشورة · بقي يوم واحد تُستكمل عند عودتها',
    "Promotion paused while the service is not live · 1 day left, they continue when it's back",
  ],
  [
    { state: 'scheduled' },
    'تجديد مدفوع يبدأ ١ أيار، ١٢:٠٠ وينتهي ٣١ أيار، ١٢:٠٠',
    'Paid renewal starts 1 May, 12:00, ends 31 May, 12:00',
  ],
  [{ ends_at: null }, '', ''],
  [{ state: 'scheduled', starts_at: 'soon' }, '', ''],
  [{ state: 'paused', remaining_seconds: null }, '', ''],
])('%j', (fields, ar, en) => {
  const own = promotion(fields);
  expect([promotionStatusLine(own, true), promotionStatusLine(own, false)]).toEqual([ar, en]);
});

test('a promotion that is over is left out, a renewal stands behind the one that runs', () => {
  const renewal = promotion({ state: 'scheduled', starts_at: '2027-05-31T09:00:00Z' });
  const running = promotion({});
  const other = promotion({ service_id: 's2' });
  const grouped = promotionsByService([renewal, promotion({ state: 'ended' }), other, running]);
  expect([...grouped]).toEqual([
    ['s1', [running, renewal]],
    ['s2', [other]],
  ]);
});

test.each([
  [-5, 1],
  [0, 1],
  [86_400, 1],
  [86_401, 2],
])('%d seconds are %d days', (seconds, days) => {
  expect(promotionDaysLeft(seconds)).toBe(days);
});

test.each([
  [1234, '1,234 service page views since the promotion started'],
  [0, '0 service page views since the promotion started'],
  [null, null],
  [undefined, null],
])('%s views', (views, line) => {
  expect(promotionViewsLine(promotion({ views }), false)).toBe(line);
});
