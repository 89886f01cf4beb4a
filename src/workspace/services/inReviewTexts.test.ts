import { inReviewText, inReviewTitle } from './inReviewTexts';

test.each([
  [1, 'خدمة قيد المراجعة', '1 in review'],
  [2, 'خدمتين قيد المراجعة', '2 in review'],
  [11, '١١ خدمة قيد المراجعة', '11 in review'],
])('%d services', (count, ar, en) => {
  expect([inReviewTitle(count, true), inReviewTitle(count, false)]).toEqual([ar, en]);
});

test.each([
  [{ median_hours: 1, p90_hours: 20 }, /took 1 hour or less.*within 20 hours/],
  [{ median_hours: 0, p90_hours: 20 }, /^We review every service by hand/],
  [null, /^We review every service by hand/],
])('with %j', (time, text) => {
  expect(inReviewText(time, false)).toMatch(text);
});
