import type { RequirementQuestion } from '@/core/records/services';
import { cleanFaq, faqErrors } from './faqRules';
import {
  appendTemplateTexts,
  capRequirementQuestion,
  cleanRequirementQuestions,
  formRowOfSentQuestion,
  rejectedRequirementQuestion,
  templateAddsSomething,
} from './questionRules';
import { requirementTemplate } from './questionTemplates';

const rows = (...texts: string[]) => texts.map((text) => ({ text }));
const textsOf = (list: { text: string }[]) => list.map(({ text }) => text);
const DESIGN = requirementTemplate('design-creative');

test('each category has its ready-made questions, translations have their own', () => {
  const english = { slug: 'translation', name_en: 'Translation', name_ar: 'ترجمة' };
  const other = { slug: 'articles', name_en: 'Articles', name_ar: 'مقالات' };
  expect(requirementTemplate('writing-translation', english)).toHaveLength(2);
  expect(requirementTemplate('writing-translation', other)).toHaveLength(3);
  expect(requirementTemplate('writing-translation')).toHaveLength(3);
  expect(requirementTemplate('music')).toEqual(requirementTemplate('other'));
  expect(requirementTemplate('constructor')).toEqual(requirementTemplate('other'));
});

test('ready-made questions fill empty rows first, and none comes twice', () => {
  expect(
    textsOf(appendTemplateTexts(rows('', ' what is the BRAND or   business name? '), DESIGN)),
  ).toEqual([
    'Which colours do you prefer?',
    ' what is the BRAND or   business name? ',
    'Attach examples or references you like',
    'Which colours or things do you dislike, so I can avoid them in the design?',
  ]);
  expect(templateAddsSomething(rows('a', 'b', 'c', 'd', ''), DESIGN)).toBe(false);
  expect(templateAddsSomething(rows('a', 'b', 'c', 'd'), DESIGN)).toBe(true);
  expect(templateAddsSomething(appendTemplateTexts([], DESIGN), DESIGN)).toBe(false);
});

test('what is sent of the questions', () => {
  const choice: RequirementQuestion = {
    question: 'Which size?',
    type: 'multiple_choice',
    required: false,
    options: ['A4', 'A5'],
  };
  const sent = cleanRequirementQuestions([
    { text: 'ab' },
    { text: ' Attach  the file to translate ' },
    { text: '' },
    { text: 'Who will read it?' },
    { text: 'Which size? ', saved: choice },
    { text: 'Which paper size?', saved: choice },
  ]);
  expect(sent).toEqual([
    { question: 'Attach  the file to translate', type: 'file', required: true, options: [] },
    { question: 'Who will read it?', type: 'text', required: true, options: [] },
    choice,
    { ...choice, question: 'Which paper size?' },
  ]);
  expect(
    cleanRequirementQuestions(rows(...'abcdef'.split('').map((a) => a.repeat(3)))),
  ).toHaveLength(5);
});

test('long questions end with a whole character', () => {
  expect(capRequirementQuestion('🎨'.repeat(301))).toBe('🎨'.repeat(300));
  expect(capRequirementQuestion('🎨'.repeat(200))).toBe('🎨'.repeat(200));
});

test('a refusal finds the row that was written', () => {
  const detail = [
    { loc: ['body', 'title'], msg: 'no' },
    { loc: ['body', 'requirement_questions', 1, 'question'], msg: 'No phone numbers' },
  ];
  expect(rejectedRequirementQuestion(detail)).toEqual({ index: 1, message: 'No phone numbers' });
  expect(rejectedRequirementQuestion('Not found')).toBeNull();
  expect(rejectedRequirementQuestion([null, { loc: 'body' }])).toBeNull();
  expect(formRowOfSentQuestion(rows('x', 'Question A', '', 'Question B'), 1)).toBe(3);
});

test('an answer without its question is told, a blank entry is left out', () => {
  const faq = [
    { question: ' Is it printed? ', answer: ' No ' },
    { question: ' ', answer: '' },
    { question: 'Do you print?', answer: '' },
    { question: '', answer: 'Yes, we do' },
  ];
  expect(Object.keys(faqErrors(faq))).toEqual(['2', '3']);
  expect(cleanFaq(faq.slice(0, 2))).toEqual([
    { question_en: 'Is it printed?', answer_en: 'No', question_ar: '', answer_ar: '' },
  ]);
});
