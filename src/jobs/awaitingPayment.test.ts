import type { Job, JobStatus, ProposalStatus } from '@/core/records/projects';
import {
  awaitingPaymentContractId,
  hasHired,
  isAwaitingFirstPayment,
  isSiblingAwaitingPayment,
} from './awaitingPayment';

it.each([
  [{ awaiting_first_payment: true, awaiting_payment_contract_id: 'c' }, true, 'c'],
  [{ awaiting_first_payment: true }, true, null],
  [{ awaiting_first_payment: false, awaiting_payment_contract_id: 'c' }, false, null],
  [{ awaiting_first_payment: 'yes' as unknown as boolean }, false, null],
  [null, false, null],
])('%j waits for a payment: %s, on contract %s', (job, waits, contractId) => {
  expect(isAwaitingFirstPayment(job)).toBe(waits);
  expect(awaitingPaymentContractId(job)).toBe(contractId);
});

it.each<[Partial<Job> | undefined, boolean]>([
  [undefined, false],
  [{ status: 'open' }, false],
  [{ status: 'in_progress', awaiting_first_payment: true }, false],
  [{ status: 'in_progress' }, true],
  [{ status: 'completed' }, true],
])('the work of %j stands in a contract: %s', (job, stands) => {
  expect(hasHired(job as Job)).toBe(stands);
});

it.each<[ProposalStatus, JobStatus, boolean]>([
  ['pending', 'in_progress', true],
  ['shortlisted', 'in_progress', true],
  ['accepted', 'in_progress', false],
  ['withdrawn', 'in_progress', false],
  ['pending', 'open', false],
])('a %s proposal on a project that is %s was passed over: %s', (proposal, job, passedOver) => {
  expect(isSiblingAwaitingPayment(proposal, job)).toBe(passedOver);
});
