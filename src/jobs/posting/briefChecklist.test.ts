import { briefChecklist } from './briefChecklist';

const brief = (description: string, changes = {}) =>
  briefChecklist({
    description,
    writtenLength: 100,
    price: '',
    deadline: null,
    duration: null,
    ...changes,
  })
    .filter(({ done }) => done)
    .map(({ key }) => key);

test.each([
  ['I need three pages', ['deliverables']],
  ['I need thirty pages', []],
  ['أحتاج ٣ صفحات', ['deliverables']],
  ['أحتاج (ثلاثة) مقترحات', ['deliverables']],
  ['أحتاج بخمسة، لا أكثر', ['deliverables']],
  ['ستارة للبيت', []],
  ['For my profile', ['examples']],
])('a brief that says "%s" tells %j', (description, told) => {
  expect(brief(description)).toEqual(told);
});

test('budget and deadline are told by their own fields; a number in a short brief is not enough', () => {
  expect(brief('3', { writtenLength: 99, price: '25000', duration: '7' })).toEqual([
    'budget',
    'deadline',
  ]);
});
