import { figuresOf } from './figureCards';

const figures = {
  daily: [],
  impressions_total: 1200,
  unique_viewers: 800,
  conversion_rate: 0.0456,
  orders_total: 1,
  revenue_iqd_total: 250_000,
};

test('the totals in both languages', () => {
  const told = (ar: boolean, rate = figures.conversion_rate) =>
    figuresOf({ ...figures, conversion_rate: rate }, 7, ar).map(({ value, hint }) => [value, hint]);
  expect(told(false)).toEqual([
    ['1,200', '7 days'],
    ['800', 'distinct sessions'],
    ['4.6%', '1 order'],
    ['250,000 IQD', 'all paid orders'],
  ]);
  expect(told(true)[0]).toEqual(['١٬٢٠٠', '٧ أيام']);
  expect(told(false, 0.04549)[2]?.[0]).toBe('4.5%');
  expect(told(false, 0)[2]?.[0]).toBe('0%');
});
