import { emptyDeliverablesDraft } from './deliverablesDraft';
import {
  buildDeliverables,
  deliverablesEdit,
  draftFromDeliverables,
  parseFreeFormats,
  showDeliverablesPrompt,
} from './deliverablesRules';

const DESIGN = 'design-creative';
const WRITING = 'writing-translation';
const MUSIC = 'music';
const draft = (changes = {}) => ({ ...emptyDeliverablesDraft(), ...changes });
const saved = (formats: string[], changes = {}) => ({
  formats,
  source_files: null,
  quantity_note: null,
  ...changes,
});

test('typed formats', () => {
  expect(parseFreeFormats('PDF، pdf, Images\n ,')).toEqual(['PDF', 'Images']);
  expect(parseFreeFormats('a,b,c,d,e,f,g,h,i')).toHaveLength(8);
  expect(parseFreeFormats('x'.repeat(40))).toEqual(['x'.repeat(30)]);
});

test.each([
  ['ticks in the order of the table', { formats: ['ai', 'png'] }, DESIGN, saved(['png', 'ai'])],
  ['ticks of another category', { formats: ['png'] }, WRITING, null],
  ['only blanks', { quantityNote: '  ' }, DESIGN, null],
  ['only a no', { sourceFiles: false }, DESIGN, saved([], { source_files: false })],
  ['typed ones', { formatsText: 'WAV، MP3' }, MUSIC, saved(['WAV', 'MP3'])],
])('%s', (_what, changes, category, built) => {
  expect(buildDeliverables(draft(changes), category)).toEqual(built);
});

test('where formats are typed, all saved ones show', () => {
  expect(draftFromDeliverables(saved(['pdf', 'WAV']), MUSIC).formatsText).toBe('pdf، WAV');
  expect(draftFromDeliverables(saved(['pdf', 'WAV']), DESIGN).formatsText).toBe('WAV');
});

test.each([
  ['nothing', ['pdf', 'WAV'], MUSIC, MUSIC, {}, {}],
  ['nothing, with formats that the table lacks', ['png', 'Figma'], DESIGN, DESIGN, {}, {}],
  [
    'another note',
    ['pdf', 'WAV'],
    MUSIC,
    MUSIC,
    { quantityNote: 'Two songs' },
    { deliverables: saved(['pdf', 'WAV'], { quantity_note: 'Two songs' }) },
  ],
  ['everything cleared', ['png'], DESIGN, DESIGN, { formats: [] }, { deliverables: null }],
  ['another category', ['png'], DESIGN, WRITING, {}, { deliverables: null }],
  ['another category with the same format', ['pdf'], DESIGN, WRITING, {}, {}],
])('an update with %s', (_what, formats, from, to, changes, edit) => {
  const before = { deliverables: saved(formats), categorySlug: from };
  const form = { ...draftFromDeliverables(before.deliverables, from), ...changes };
  expect(deliverablesEdit(form, to, before)).toEqual(edit);
});

test('a listing that sells without formats is asked for them, a draft is not', () => {
  expect(showDeliverablesPrompt('active', saved([' ']))).toBe(true);
  expect(showDeliverablesPrompt('active', saved(['png']))).toBe(false);
  expect(showDeliverablesPrompt('draft', null)).toBe(false);
});
