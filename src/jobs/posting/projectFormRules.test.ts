import type { Job } from '@/core/records/projects';
import { BRIEF_TEMPLATE, writtenLength } from './briefTemplate';
import {
  EMPTY_PROJECT,
  isSavedAs,
  type ProjectForm,
  projectFromJob,
  projectUpdateBody,
} from './projectForm';
import { firstProblem, projectProblems } from './projectFormRules';

const GOOD: ProjectForm = {
  ...EMPTY_PROJECT,
  title: ' A logo, please ',
  description: 'word '.repeat(21),
  category: 'Audio',
  budget: '٥٬٠٠٠',
  details: {
    ...EMPTY_PROJECT.details,
    deliverable_quantity: '3',
    deliverable_unit: 'logos',
    delivery_days: '7',
    purpose: 'A sign above the door',
  },
};
/** From before there were details, with a short brief. */
const OLD = { ...projectRecord(), description: 'Short.' };

function projectRecord(): Job {
  const { description, title, category } = GOOD;
  const record = { title, description, category, fixed_price: 5000.4, can_edit: true };
  return record as Job;
}

const CIRCUMSTANCES = { categories: ['Audio', 'Data'], isHiring: true, today: '2027-01-10' };

/** The messages, from the top of the form down. */
function told(form: ProjectForm, change: Partial<Parameters<typeof projectProblems>[1]> = {}) {
  const left = projectProblems(form, { ...CIRCUMSTANCES, ...change });
  const messages = [];
  for (let field = firstProblem(left); field; field = firstProblem(left)) {
    messages.push(left[field]);
    left[field] = null;
  }
  return messages;
}

test.each<[string, Partial<ProjectForm>, RegExp | null]>([
  ['nothing missing', {}, null],
  ['a title of nine letters', { title: ' 9 letters ' }, /^Title too short \(min 10/],
  ['the bare template', { description: BRIEF_TEMPLATE }, /^Description too short \(min 100/],
  ['a brief without end', { description: 'long '.repeat(2001) }, /long \(max 10,000/],
  ['a category that is gone', { category: 'Fax' }, /category/],
  ['a budget with a decimal point', { budget: '5000.5' }, /at least 5,000 IQD/],
  ['a budget with a decimal comma', { budget: '50000,50' }, /valid price/],
  ['a budget one dinar short', { budget: '4999' }, /valid price/],
  ['no details', { details: EMPTY_PROJECT.details }, /how many/],
])('a project with %s', (_, change, problem) => {
  const [first, ...more] = told({ ...GOOD, ...change });
  if (problem === null) expect(first).toBeUndefined();
  else expect(first).toMatch(problem);
  if (!change.details) expect(more).toEqual([]);
});

test('an empty form is told all that it lacks at once', () => {
  expect(told(EMPTY_PROJECT, { isHiring: false })).toEqual(
    [
      /^Title/,
      /^Desc/,
      /category/,
      /price/,
      /how many/,
      /what/,
      /days/,
      /work is for/,
      /^Confirm/,
    ].map((words) => expect.stringMatching(words)),
  );
});

test('an older project is saved as short and bare as it was, but not made so', () => {
  const check = (change: Partial<ProjectForm>, saved = OLD) =>
    told({ ...projectFromJob(saved), ...change }, { saved });
  expect(check({})).toEqual([]);
  expect(check({ description: 'Shorter' })).toEqual([expect.stringMatching(/too short/)]);
  const detailed = { ...OLD, deliverable_quantity: 3 };
  expect(check({ details: EMPTY_PROJECT.details }, detailed)[0]).toMatch(/how many/);
});

test('a project without a price of its own has none in its form', () => {
  const { fixed_price: _, ...ranged } = projectRecord();
  expect(projectFromJob(ranged as Job).budget).toBe('');
});

test('only what the buyer wrote counts, whatever the language of the template', () => {
  expect(writtenLength(`What I need:\n\nما أحتاجه:\n two  words\n`)).toBe(9);
});

test('a saved project is told from one that still lacks a change', () => {
  const details = { ...GOOD.details, delivery_mode: 'date', deadline: '2027-02-01' } as const;
  const form = { ...GOOD, details, screening_questions: ['Why? ', ''] };
  const saved = { ...projectRecord(), ...projectUpdateBody(form) } as Job;
  expect(saved.delivery_days).toBeNull();
  expect(isSavedAs(saved, form)).toBe(true);
  expect(isSavedAs(saved, { ...form, duration: 'less_than_1_week' })).toBe(false);
});
