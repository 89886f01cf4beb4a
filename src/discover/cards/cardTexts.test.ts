import { offerLine, sellerSignal } from './cardTexts';

const NOW = Date.parse('2027-03-10T12:00:00Z');
const hoursAgo = (hours: number) => new Date(NOW - hours * 3_600_000).toISOString();

test.each([
  // [reply time, work samples, hours since active] -> English, Arabic, tone
  [1.5, 0, null, 'Replies in about an hour', 'يردّ خلال ساعة تقريباً', 'positive'],
  [2.4, 0, null, 'Replies in about 2 hours', 'يردّ خلال ساعتين تقريباً', 'positive'],
  [2.5, 0, null, 'Replies in about 3 hours', 'يردّ خلال ٣ ساعات تقريباً', 'positive'],
  [24, 9, 1, 'Replies in about 24 hours', 'يردّ خلال ٢٤ ساعة تقريباً', 'positive'],
  [25, 9, 23, 'Active today', 'نشط اليوم', 'positive'],
  [0, 2, 72, '2 work samples', 'نموذجي عمل', 'neutral'],
  [null, 1, null, '1 work sample', 'نموذج عمل واحد', 'neutral'],
  [null, 0, 72, 'Active this week', 'نشط هذا الأسبوع', 'positive'],
] as const)(
  'reply %p h, %p samples, active %p h ago: %s',
  (reply, samples, active, en, ar, tone) => {
    const seller = {
      replyHours: reply,
      portfolioCount: samples,
      lastActiveAt: active === null ? 'never' : hoursAgo(active),
      now: NOW,
    };
    expect(sellerSignal({ ...seller, ar: false })).toEqual({ text: en, tone });
    expect(sellerSignal({ ...seller, ar: true })).toEqual({ text: ar, tone });
  },
);

test('a seller who was last seen long ago and shows nothing has no signal', () => {
  const seller = { replyHours: null, portfolioCount: 0, lastActiveAt: hoursAgo(7 * 24) };
  expect(sellerSignal({ ...seller, ar: false, now: NOW })).toBeNull();
});

test.each([
  [4, 25_000, 3, '4 services|from 25,000 IQD|3 work samples'],
  [1, null, 0, '1 service'],
  // A price without services would be nobody's.
  [0, 25_000, 1, '1 work sample'],
  [0, null, 0, null],
])('%p services from %p with %p samples: %s', (services, price, samples, line) => {
  const seller = { services_count: services, min_service_price: price, portfolio_count: samples };
  expect(
    offerLine(seller, false)
      ?.split(/\s+·\s+/)
      .join('|') ?? null,
  ).toBe(line);
});
