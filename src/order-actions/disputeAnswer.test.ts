import type { Dispute, OrderParty } from '@/core/records/orders';
import { disputeResponseState } from './disputeAnswer';
import { disputeAnswerLine } from './disputeTexts';

const OPENED = Date.parse('2026-05-01T10:00:00Z');
const HOUR = 3_600_000;
const dispute = {
  status: 'open',
  initiated_by: 'client',
  created_at: new Date(OPENED).toISOString(),
  response_due_at: null,
} as Dispute;

test.each<[changes: Partial<Dispute>, respondent: OrderParty]>([
  [{}, 'freelancer'],
  [{ initiated_by: 'freelancer' }, 'client'],
  [{ initiated_by: undefined }, 'client'],
  [{ respondent_role: 'client' }, 'client'],
  [{ respondent_role: 'staff' as OrderParty }, 'freelancer'],
])('%j is answered by the %s', (changes, respondent) => {
  const state = disputeResponseState({ ...dispute, ...changes }, null, OPENED);
  expect(state).toMatchObject({ respondentRole: respondent, amRespondent: false });
});

test('the window ends at its due instant, and the answer may still come', () => {
  const due = OPENED + 48 * HOUR;
  const unreadable = { ...dispute, response_due_at: 'soon' };
  const at = (now: number) => disputeResponseState(unreadable, 'freelancer', now);
  expect(at(due - 1)).toMatchObject({ dueAt: due, windowOver: false, canRespond: true });
  expect(at(due)).toMatchObject({ windowOver: true, canRespond: true });
});

test.each<[changes: Partial<Dispute>, can: boolean]>([
  [{ status: 'under_review' }, true],
  [{ respondent_submitted_at: '2026-05-01' }, false],
  [{ status: 'resolved_split' }, false],
  [{ status: 'cancelled' }, false],
])('%j can be answered: %s', (changes, can) => {
  const state = disputeResponseState({ ...dispute, ...changes }, 'freelancer', OPENED);
  expect(state.canRespond).toBe(can);
});

test('without a readable time there is none to answer by', () => {
  const timeless = { ...dispute, response_due_at: 'soon', created_at: '' };
  expect(disputeResponseState(timeless, 'client', OPENED)).toMatchObject({
    dueAt: null,
    windowOver: false,
  });
});

test('the side that has not spoken is asked to, and nobody else', () => {
  const line = (viewer: OrderParty | null, now = OPENED, changes = {}) =>
    disputeAnswerLine({ ...dispute, ...changes }, viewer, now);
  expect(line('freelancer')).toMatch(/^Answer the dispute before 3 May.* 13:00, or it may/);
  expect(line('freelancer', OPENED + 48 * HOUR)).toMatch('you can still answer');
  expect(line('freelancer', OPENED, { respondent_submitted_at: '2026-05-01' })).toBeNull();
  expect([line('client'), line(null)]).toEqual([null, null]);
});
