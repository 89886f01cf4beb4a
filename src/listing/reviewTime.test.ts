import { sentenceOf } from './reviewTime';

const WORD_WILL_COME = "You'll get a notification when there's a decision.";

test.each<[number | null | undefined, string]>([
  [0.4, `Review usually takes 1 hour. ${WORD_WILL_COME}`],
  [1.5, `Review usually takes 2 hours. ${WORD_WILL_COME}`],
  [0, WORD_WILL_COME],
  [-3, WORD_WILL_COME],
  [undefined, WORD_WILL_COME],
])('a median of %s hours', (median, sentence) => {
  expect(sentenceOf(median)).toBe(sentence);
});
