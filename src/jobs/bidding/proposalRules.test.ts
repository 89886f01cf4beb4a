import {
  bidHint,
  budgetCap,
  EMPTY_PROPOSAL,
  type ProposalForm,
  proposalDraft,
  proposalProblem,
  unansweredProblem,
} from './proposalRules';

const LETTER = 'x'.repeat(50);
const form = (typed: Partial<ProposalForm>): ProposalForm => ({
  ...EMPTY_PROPOSAL,
  bid: '150000',
  letter: LETTER,
  ...typed,
});

test.each<[typed: Partial<ProposalForm>, cap: number | null, problem: RegExp | null]>([
  [{}, null, null],
  [{ bid: '١٥٠٬٠٠٠' }, 75_000, null],
  [{ bid: '150,001' }, 75_000, /twice the buyer's budget/],
  [{ bid: '4999' }, null, /Enter a valid amount \(at least 5,000 IQD\)/],
  [{ bid: '5000.5' }, null, /valid amount/],
  [{ bid: '50000,50' }, null, /valid amount/],
  [{ bid: '', letter: '' }, null, /valid amount/],
  [{ letter: `  ${LETTER.slice(1)}  ` }, null, /at least 50 characters/],
  [{ letter: 'x'.repeat(5001) }, null, /up to 5,000 characters/],
])('%j against a budget of %s', (typed, cap, problem) => {
  const found = proposalProblem(form(typed), cap);
  if (problem) expect(found).toMatch(problem);
  else expect(found).toBeNull();
});

test.each([
  [{ budget_max: 100, fixed_price: 200 }, 100],
  [{ budget_max: 0, fixed_price: 200 }, 200],
  [{ budget_max: null, fixed_price: 0 }, null],
])('the buyer of %j spends at most %s', (job, cap) => {
  expect(budgetCap(job)).toBe(cap);
});

test.each([
  ['150000', /You receive 135,000 IQD/],
  ['4999', /Minimum 5,000 IQD/],
  // What would be sent is no amount: nothing is promised of it.
  ['5000.5', /Minimum 5,000 IQD/],
])('under a bid of "%s"', (bid, hint) => {
  expect(bidHint(bid)).toMatch(hint);
});

test('every question of the buyer has an answer, in their order', () => {
  const questions = ['Printed before?', 'When?'];
  const answers = { 'When?': 'now', 'Printed before?': ' yes ' };
  expect(unansweredProblem(form({ answers: { ...answers, 'When?': ' a ' } }), questions)).toMatch(
    /Answer/,
  );
  // The buyer has put another question in its place since.
  expect(unansweredProblem(form({ answers }), ['Printed before?', 'Where?'])).toMatch(/Answer/);
  const answered = form({ answers, duration: ' ', attachments: ['/a.pdf'] });
  expect(unansweredProblem(answered, questions)).toBeNull();
  expect(proposalDraft(answered, questions)).toEqual({
    cover_letter: LETTER,
    bid_amount: 150_000,
    screening_answers: ['yes', 'now'],
    attachments: ['/a.pdf'],
  });
  expect(proposalDraft(form({ duration: ' 2 weeks ' }), [])).toEqual({
    cover_letter: LETTER,
    bid_amount: 150_000,
    estimated_duration: '2 weeks',
  });
});
