import {
  deliverableLine,
  deliveryDaysLabel,
  EMPTY_PROJECT_DETAILS,
  type ProjectDetailsForm,
  projectDetailsEmpty,
  projectDetailsFromJob,
  projectDetailsPayload,
  validateProjectDetails,
} from './projectDetails';

const GOOD: ProjectDetailsForm = {
  deliverable_quantity: '007',
  deliverable_unit: ' logos ',
  delivery_mode: 'days',
  deadline: '',
  delivery_days: '365',
  purpose: ' ten letter ',
};
const BY_DATE = { delivery_mode: 'date', delivery_days: 'x' } as const;

test.each<[Partial<ProjectDetailsForm>, Partial<ProjectDetailsForm>]>([
  [{}, {}],
  [{ deliverable_quantity: '0' }, { deliverable_quantity: 'Say how many' }],
  [{ deliverable_quantity: '10001' }, { deliverable_quantity: 'Say how many' }],
  [{ deliverable_unit: 'a ' }, { deliverable_unit: 'Say what you want to receive' }],
  [{ delivery_days: '366' }, { delivery_days: 'Say within how many days' }],
  [{ ...BY_DATE, deadline: '' }, { deadline: 'Pick a deadline' }],
  [{ ...BY_DATE, deadline: '2027-01-09' }, { deadline: 'The deadline must be today or later' }],
  [{ ...BY_DATE, deadline: '2027-01-10' }, {}],
  [{ purpose: '  nine char ' }, { purpose: 'Say what the work is for' }],
  [{ purpose: 'p'.repeat(301) }, { purpose: 'The purpose is too long' }],
])('details with %j: %j', (change, problems) => {
  const found = validateProjectDetails({ ...GOOD, ...change }, false, '2027-01-10');
  const expected = Object.entries(problems).map(([field, words]) => [
    field,
    expect.stringContaining(words),
  ]);
  expect(found).toEqual(Object.fromEntries(expected));
});

test('only the chosen delivery time is sent', () => {
  const what = { deliverable_quantity: 7, deliverable_unit: 'logos', purpose: 'ten letter' };
  expect(projectDetailsPayload(GOOD)).toEqual({ ...what, delivery_days: 365 });
  expect(projectDetailsPayload({ ...GOOD, ...BY_DATE, deadline: '2027-02-30' })).toEqual({
    ...what,
    deadline: '2027-02-30T12:00:00Z',
  });
});

test('a project fills the form with what it has', () => {
  expect(projectDetailsFromJob({})).toEqual(EMPTY_PROJECT_DETAILS);
  const deadline = '2027-03-01T12:00:00Z';
  expect(projectDetailsFromJob({ deadline }).delivery_mode).toBe('date');
  expect(projectDetailsFromJob({ deadline, delivery_days: 3 }).delivery_mode).toBe('days');
  expect(projectDetailsEmpty({ ...EMPTY_PROJECT_DETAILS, delivery_mode: 'date' })).toBe(true);
});

test.each([
  [1, 'Within 1 day', 'خلال يوم واحد'],
  [2, 'Within 2 days', 'خلال يومين'],
  [10, 'Within 10 days', 'خلال ١٠ أيام'],
  [11, 'Within 11 days', 'خلال ١١ يوماً'],
])('%i days', (days, english, arabic) => {
  expect(deliveryDaysLabel(days, false)).toBe(english);
  expect(deliveryDaysLabel(days, true)).toBe(arabic);
});

test('what is delivered is a line only with its number and its kind', () => {
  expect(deliverableLine(1000, 'pages')).toBe('1,000 × pages');
  expect(deliverableLine(3, '')).toBeNull();
  expect(deliverableLine(null, 'logos')).toBeNull();
});
