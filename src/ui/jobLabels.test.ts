import { formatJobBudget, jobCategoryLabel } from './jobLabels';

it.each([
  ['Audio & Music', 'Audio', 'الصوت'],
  ['Data', 'Data', 'البيانات'],
  ['Gardening', 'Gardening', 'Gardening'],
  ['constructor', 'constructor', 'constructor'],
])('the category %j', (name, english, arabic) => {
  expect([jobCategoryLabel(name, false), jobCategoryLabel(name, true)]).toEqual([english, arabic]);
});

it.each([
  [{ fixed_price: 50000, budget_min: 1 }, '50,000 IQD'],
  [{ budget_min: 0, budget_max: 75000 }, '0 – 75,000 IQD'],
  [{ budget_min: 25000, budget_max: null }, 'From 25,000 IQD'],
  [{ budget_max: 75000 }, 'Up to 75,000 IQD'],
  [{ fixed_price: null }, 'Budget on request'],
])('the budget %j', (job, text) => {
  expect(formatJobBudget(job)).toBe(text);
});
