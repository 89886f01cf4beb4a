import { attentionItems, attentionUrl } from './attentionItems';

const COUNTS = {
  disputes_open: 0,
  reports_pending: 3,
  jobs_pending_review: 2,
  services_pending: 5,
  payouts_processing: 1,
};

test.each([
  ['an agent', false, ['reports 3', 'projects 2']],
  ['an administrator', true, ['reports 3', 'projects 2', 'services 5', 'payouts 1']],
])('%s sees what waits for them', (_who, isAdmin, shown) => {
  const items = attentionItems(COUNTS, isAdmin);
  expect(items.map(({ id, count }) => `${id} ${count}`)).toEqual(shown);
});

test('both counts of projects are one, and lead to their place', () => {
  const [item] = attentionItems({ jobs_pending_review: 2, jobs_flagged: 4 }, false);
  expect(item?.count).toBe(6);
  expect(attentionUrl(item!)).toMatch(/\/admin\?tab=jobs$/);
});
