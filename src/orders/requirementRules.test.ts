import type { RequirementQuestion } from '@/core/records/services';
import { answersToSend, emptyDraft, missingAnswer } from './requirementRules';

const ask = (question: string, type: RequirementQuestion['type'], required: boolean) =>
  ({ question, type, required, options: [] }) as RequirementQuestion;
const QUESTIONS = [
  ask('Note', 'text', false),
  ask('Name', 'text', true),
  ask('Logo', 'file', true),
];
const file = { url: '/a.png', filename: 'a.png', mime_type: 'image/png', size_bytes: 3 };

test.each([
  [['', ' ', ''], [[], [], [file]], 'Please answer question 2'],
  [['', 'Nuvel', ''], [[], [], []], 'Attach a file for question 3'],
  [['', 'Nuvel', 'I have none'], [[], [], []], null],
  [['', 'Nuvel', ''], [[], [], [file]], null],
])('answers %j with files %j', (answers, files, problem) => {
  expect(missingAnswer(QUESTIONS, { answers, files })).toBe(problem);
});

test('the seller gets what was answered, trimmed, with its files', () => {
  const draft = { answers: ['  ', ' Nuvel ', ''], files: [[], [], [{ ...file, extra: 1 }]] };
  expect(answersToSend(QUESTIONS, draft)).toEqual([
    { question: 'Name', answer: 'Nuvel' },
    { question: 'Logo', answer: '', files: [file] },
  ]);
});

test('a service without questions takes details, or none', () => {
  const draft = emptyDraft([]);
  expect(answersToSend([], draft)).toEqual([]);
  expect(answersToSend([], { ...draft, answers: ['Blue'] })).toEqual([
    { question: 'Additional info', answer: 'Blue' },
  ]);
});
