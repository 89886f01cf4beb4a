import type { Category, Service, ServiceFaqEntry } from '@/core/records/services';
import {
  editPayload,
  formsDiffer,
  isSaved,
  type ServiceEditForm,
  serviceToForm,
} from './savedListing';

const category = (id: string, slug: string): Category => ({
  id,
  slug,
  name_ar: slug,
  name_en: slug,
  icon: '🎨',
  subcategories: [],
});
const CATEGORIES = [category('c1', 'design-creative'), category('c2', 'other')];

const colours = { question: 'Which colour?', type: 'multiple_choice', required: false } as const;
const faq: ServiceFaqEntry[] = [
  { question_ar: 'كم؟', answer_ar: 'ثلاثة', question_en: 'How many?', answer_en: 'Three' },
  { question_ar: 'متى؟', answer_ar: 'غداً', question_en: 'When?', answer_en: 'Tomorrow' },
];
const SERVICE = {
  id: 's1',
  title: 'Logo design with three concepts',
  description: 'Short, but saved so. ',
  category_id: 'c1',
  subcategory_id: null,
  tags: ['logo', 'brand'],
  images: ['a.jpg'],
  packages: [
    {
      id: 'p1',
      tier: 'basic',
      name: 'One logo',
      description: 'One logo as PNG and PDF',
      price: 25000,
      delivery_days: 3,
      revisions: 1,
      features: [],
    },
  ],
  deliverables: { formats: ['png'], source_files: null, quantity_note: null },
  requirement_questions: [{ ...colours, options: ['Red', 'Blue'] }],
  faq,
} as unknown as Service;

const saved = serviceToForm(SERVICE, CATEGORIES);
const edited = (changes: Partial<ServiceEditForm>) => ({ ...saved, ...changes });
const ALWAYS_SENT = {
  title: SERVICE.title,
  description: SERVICE.description,
  category_id: 'c1',
  subcategory_id: null,
  category_move_seen: null,
  tags: ['logo', 'brand'],
};

test.each<[string, Partial<ServiceEditForm>, object]>([
  ['nothing but what always goes along', {}, {}],
  [
    'a description without the blanks around',
    { description: ' New words ' },
    { description: 'New words' },
  ],
  [
    'a reworded question with its kind and choices',
    { questions: [{ ...saved.questions[0]!, text: 'Which colours do you like?' }] },
    {
      requirement_questions: [
        { ...colours, question: 'Which colours do you like?', options: ['Red', 'Blue'] },
      ],
    },
  ],
  [
    'a question that was taken out and written again as it was',
    { questions: [{ text: 'Which size?' }, { text: `${colours.question} ` }] },
    {
      requirement_questions: [
        { question: 'Which size?', type: 'text', required: true, options: [] },
        { ...colours, options: ['Red', 'Blue'] },
      ],
    },
  ],
  [
    'a changed answer in one language, and the entry beside it in both',
    { faq: [saved.faq[1]!, { question: 'How many?', answer: 'Four' }] },
    {
      faq: [
        faq[1],
        { question_ar: '', answer_ar: '', question_en: 'How many?', answer_en: 'Four' },
      ],
    },
  ],
  [
    'no formats of the category that it left',
    { categoryId: 'c2' },
    { category_id: 'c2', deliverables: null },
  ],
])('an update carries %s', (_what, changes, payload) => {
  expect(editPayload(edited(changes), SERVICE, CATEGORIES)).toEqual({ ...ALWAYS_SENT, ...payload });
});

test('blanks around a question are no change, and an empty new row is one', () => {
  const [question] = saved.questions;
  const differs = (changes: Partial<ServiceEditForm>) => formsDiffer(edited(changes), saved);
  expect(differs({})).toBe(false);
  expect(differs({ questions: [{ ...question!, text: ` ${question!.text} ` }] })).toBe(false);
  expect(differs({ questions: [question!, { text: '' }] })).toBe(true);
});

describe('after a save whose answer was lost', () => {
  const form = edited({
    title: 'A logo and its colours',
    tagsRaw: 'Brand, logo, colour',
    categoryId: 'c2',
    questions: [...saved.questions, { text: '' }],
    faq: [...saved.faq, { question: '', answer: ' ' }],
  });
  const { deliverables: _, ...held } = editPayload(form, SERVICE, CATEGORIES);
  const done = { ...SERVICE, ...held, deliverables: null } as Service;

  test.each<[string, Partial<Service>, boolean]>([
    ['all of it is there', {}, true],
    ['the title is the old one', { title: SERVICE.title }, false],
    ['a tag is missing', { tags: ['logo', 'brand'] }, false],
    ['the category is another one', { category_id: 'c1' }, false],
    [
      'reviewers have moved it meanwhile',
      {
        category_id: 'c1',
        review_history: [{ event: 'category_moved', at: '2027-01-01T10:00:00Z' }],
      },
      true,
    ],
  ])('%s: %s', (_what, changes, isDone) => {
    expect(isSaved(form, { ...done, ...changes }, CATEGORIES)).toBe(isDone);
  });
});
