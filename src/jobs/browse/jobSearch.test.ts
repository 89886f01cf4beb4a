import { ALL_PROJECTS, type JobCriteria, jobQuery, narrowsProjects } from './jobSearch';

test.each<[typed: Partial<JobCriteria>, sent: object, narrows: boolean]>([
  [{}, {}, false],
  [{ query: '   ' }, {}, false],
  [{ query: ' logo ' }, { q: 'logo' }, true],
  [{ min: '٥٠٠٠', max: '5,000' }, { budget_min: 5000, budget_max: 5000 }, true],
  // Without a digit there is nothing to ask for, but the person did narrow the list.
  [{ max: 'cheap' }, {}, true],
])('%j', (typed, sent, narrows) => {
  const criteria = { ...ALL_PROJECTS, ...typed };
  expect(JSON.parse(JSON.stringify(jobQuery(criteria, 3)))).toEqual({
    page: 3,
    page_size: 20,
    ...sent,
  });
  expect(narrowsProjects(criteria)).toBe(narrows);
});
