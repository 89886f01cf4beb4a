/** Attempts to hire: each is one payment page, and hires nobody until it is paid. */
import type { ProposalRow } from '../marketplace';
import { type PaymentRow, paymentFor } from '../money/payments';
import { refuse } from '../refusals';
import { defineTable, type World } from '../world';

export interface Hire {
  id: string;
  job_id: string;
  proposal_id: string;
  created_at: string;
  /** Its payment came or will not come any more, and everybody was told. */
  settled: boolean;
}

export const hires = defineTable<Hire>('hires');

export const hireReference = (id: string) => `escrow-${id}`;

export const paymentOfHire = (world: World, { id }: Hire): PaymentRow | undefined =>
  paymentFor(world, hireReference(id));

export const openHires = (world: World, jobId: string) =>
  hires(world).filter((one) => one.job_id === jobId && !one.settled);

/** Its buyer is on the way to pay for it. */
export const isBeingHired = (world: World, { id, job_id }: ProposalRow) =>
  openHires(world, job_id).some((one) => one.proposal_id === id);

/** Both sides hear what is going on: the offer stays as it is until the payment has ended. */
export function refuseDuringHire(world: World, proposal: ProposalRow): void {
  if (isBeingHired(world, proposal))
    throw refuse(
      409,
      'يجري الآن دفع قيمة هذا العرض، فيبقى كما هو حتى ينتهي الدفع. حاول بعد قليل.',
      'This proposal is being paid for right now, so it stays as it is until the payment ends. Try again in a little while.',
    );
}
