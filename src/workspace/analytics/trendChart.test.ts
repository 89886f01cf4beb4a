import { type AnalyticsDay, buildBars, labelIndices, layOutDays, shortDay } from './trendChart';

test.each([
  [7, [0, 2, 4, 6]],
  [30, [0, 8, 16, 24, 29]],
  [90, [0, 23, 46, 69, 89]],
  [6, [0, 2, 4, 5]],
  [5, [0, 1, 2, 3, 4]],
  [0, []],
])('of %d days %j carry their date', (length, places) => {
  expect(labelIndices(length)).toEqual(places);
});

test('dates are short and begin with the day, other texts stay', () => {
  expect([shortDay('2025-03-07'), shortDay('spring')]).toEqual(['07/03', 'spring']);
});

const day = (impressions: number, orders = 0): AnalyticsDay => ({
  date: `${impressions}`,
  impressions,
  orders,
});

test('one view beside thousands is still seen, and a day with orders alone has its dot', () => {
  const days = layOutDays(buildBars([day(10_000, 2), day(1), day(0, 1), day(0)]), 400);
  expect(days.map(({ height, dotY }) => [height, dotY])).toEqual([
    [152, 8],
    [2, null],
    [0, 84],
    [0, null],
  ]);
});

test.each([
  [270, 90, 2],
  [300, 7, 18],
  [300, 30, 6],
])('%d points for %d days make bars %d wide, and no date is cut', (width, count, barWidth) => {
  const days = layOutDays(buildBars(Array.from({ length: count }, () => day(1))), width);
  expect(days[0]?.width).toBeCloseTo(barWidth);
  const dates = days.flatMap(({ labelX }) => labelX ?? []);
  expect(Math.min(...dates)).toBeGreaterThanOrEqual(16);
  expect(Math.max(...dates)).toBeLessThanOrEqual(width - 16);
});
