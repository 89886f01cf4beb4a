import type { Service } from '@/core/records/services';
import {
  activePendingEdit,
  deadlineSentence,
  earlierRequests,
  needsSellerAction,
  reviewStatusView,
  roundLabel,
} from './moderationWords';

const service = (fields: Partial<Service> | { status: string }) => fields as Service;
const event = (name: string, note?: string) => ({ event: name, at: `at ${note}`, note });

test.each([
  [{ status: 'archived' }, 'Archived', 'gray', undefined],
  [
    { status: 'archived', revision_archived_at: '2027-01-01T00:00:00Z' },
    'Archived: edits overdue',
    'amber',
    'resubmit_overdue',
  ],
  [{ status: 'needs_revision' }, 'Action needed: edits', 'action', 'make_edits'],
  [{ status: 'frozen' }, 'frozen', 'gray', undefined],
])('%j reads "%s"', (fields, label, tone, action) => {
  const view = reviewStatusView(service(fields), false);
  expect([view.label, view.tone, view.action?.kind]).toEqual([label, tone, action]);
});

test.each([
  [[event('live_edit'), event('category_moved')], /hidden from buyers until it's approved/],
  [[event('live_edit'), event('edits_requested')], /usually within a day/],
  [undefined, /usually within a day/],
])('the hint of a review after %j', (review_history, hint) => {
  const view = reviewStatusView(service({ status: 'pending_review', review_history }), false);
  expect(view.hint).toMatch(hint);
});

test('an edit is pending only beside a published version', () => {
  const pending_edit = { state: 'needs_edits' as const };
  expect(activePendingEdit(service({ status: 'paused', pending_edit }))).toBe(pending_edit);
  expect(needsSellerAction(service({ status: 'active', pending_edit }))).toBe(true);
  for (const status of ['draft', 'needs_revision', 'rejected'] as const) {
    expect(activePendingEdit(service({ status, pending_edit }))).toBeNull();
  }
});

test('earlier requests leave out the one that waits for an answer', () => {
  const review_history = [
    event('edits_requested', 'first'),
    event('live_edit'),
    event('reopened', 'second'),
    event('edits_requested', ''),
    event('edits_requested', 'third'),
  ];
  const notes = (status: Service['status']) =>
    earlierRequests(service({ status, review_history })).map(({ note }) => note);
  expect(notes('needs_revision')).toEqual(['second', 'first']);
  expect(notes('active')).toEqual(['third', 'second', 'first']);
});

test.each([
  [undefined, null, null],
  [1, null, null],
  [2, 'Edit request 2', 'طلب التعديل رقم ٢'],
  [7, 'Final edit request', 'آخر طلب تعديل'],
])('round %s', (round, english, arabic) => {
  expect([roundLabel(round, false), roundLabel(round, true)]).toEqual([english, arabic]);
});

test('a deadline names the year only when it is another one', () => {
  const options = { ar: false, now: new Date(2027, 0, 5, 12).getTime() };
  const due = (year: number) => new Date(year, 6, 9, 12).toISOString();
  expect(deadlineSentence(due(2027), { ...options, withArchiveTail: true })).toBe(
    "Due by 9 July, then it's archived for now",
  );
  expect(
    deadlineSentence(due(2028), { ...options, withArchiveTail: true, withWithdrawTail: true }),
  ).toBe('Due by 9 July 2028, then the proposed changes are withdrawn');
  expect(deadlineSentence('soon', options)).toBeNull();
});
