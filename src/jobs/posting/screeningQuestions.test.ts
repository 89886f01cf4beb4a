import { canAddQuestion, screeningPayload, withQuestion } from './screeningQuestions';

test.each([
  [[''], ['Why?'], false],
  [['  '], ['Why?'], false],
  [['One'], ['One', 'Why?'], true],
  [['', 'Two'], ['Why?', 'Two'], false],
  [['One', 'Two'], null, false],
])('an example joins %j as %j; another row is offered: %s', (rows, joined, offered) => {
  expect(withQuestion(rows, 'Why?')).toEqual(joined);
  expect(canAddQuestion(rows)).toBe(offered);
});

test('blank questions are not sent', () => {
  expect(screeningPayload([' One ', ' '])).toEqual(['One']);
  expect(screeningPayload(['', ' '])).toBeNull();
});
