import type { Job, ProposalStatus } from '@/core/records/projects';
import { noProposals, pausedNote, receivedStatus } from './receivedTexts';

const job = (change: Partial<Job>) =>
  ({ status: 'open', accepting_proposals: false, proposal_count: 50, ...change }) as Job;

it('says that new proposals pause only while an open project is full', () => {
  expect(pausedNote(job({}))).toContain('paused at 50 waiting');
  expect(pausedNote(job({ accepting_proposals: undefined }))).toBeNull();
  expect(pausedNote(job({ status: 'closed' }))).toBeNull();
  expect(pausedNote(undefined)).toBeNull();
});

it.each([
  ['shortlisted', 'Shortlisted', 'open'],
  ['rejected', 'Rejected', 'muted'],
  ['on_hold', 'on_hold', 'muted'],
])('shows the status "%s" as "%s", %s', (status, label, tone) => {
  expect(receivedStatus(status as ProposalStatus)).toEqual({ label, tone });
});

it.each([
  ['pending_review', 'Your project is under review'],
  ['cancelled', 'This project is closed'],
  ['open', 'No proposals yet'],
  [undefined, 'No proposals yet'],
] as const)('without proposals, a project that is %s says "%s"', (status, title) => {
  expect(noProposals(status).title).toBe(title);
});
