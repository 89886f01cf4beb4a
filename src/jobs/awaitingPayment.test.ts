import type { JobStatus, ProposalStatus } from '@/core/records/projects';
import {
  awaitingPaymentContractId,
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

it.each<[ProposalStatus, JobStatus, boolean]>([
  ['pending', 'in_progress', true],
  ['shortlisted', 'in_progress', true],
  ['accepted', 'in_progress', false],
  ['withdrawn', 'in_progress', false],
  ['pending', 'open', false],
])('a %s proposal on a project that is %s was passed over: %s', (proposal, job, passedOver) => {
  expect(isSiblingAwaitingPayment(proposal, job)).toBe(passedOver);
});
