/** A contract that ends before its work is done. */
import type { FastifyInstance } from 'fastify';
import type { OrderParty } from '@/core/records/orders';
import type { Milestone } from '@/core/records/projects';
import { read, text } from '../fields';
import type { ContractRow } from '../marketplace';
import type { World } from '../world';
import { dropAttempt } from './funding';
import { BEGUN, contractFor, endContract, mustBeActive, takeStep } from './life';
import { refundMoney } from './money';
import { contractView } from './reading';
import { announce, preview } from './talk';
import { milestoneMoved } from './tooLate';

/** What is held goes back; what was paid stays paid, and what is in dispute waits for its decision. */
function cancelContract(
  world: World,
  contract: ContractRow,
  { by, tells, reason }: { by: OrderParty; tells: string; reason: string },
): void {
  // Collected before any money moves: the number is still needed for the notice, when these
  // milestones have been refunded.
  const held = contract.milestones.filter((one) => one.escrow_status === 'funded');
  for (const milestone of held) refundMoney(world, contract, milestone);
  // Payments that were only started are let go as well. Money that still comes from one finds
  // neither an active contract nor a matching pending_escrow_id, and so funds nothing.
  for (const milestone of contract.milestones)
    if (milestone.pending_escrow_id) dropAttempt(world, milestone);
  endContract(world, contract, 'cancelled');
  announce(world, contract, 'contract_cancelled', [tells], {
    cancelled_by_role: by,
    refunded_count: held.length,
    reason_preview: preview(reason),
  });
}

const isBegun = ({ escrow_status, status }: Milestone) =>
  escrow_status === 'funded' && BEGUN.includes(status);

export function register(app: FastifyInstance, world: World): void {
  app.post('/contracts/:id/cancel', (request) => {
    const found = contractFor(world, request);
    const { contract, side, other } = found;
    mustBeActive(found);
    const { reason } = read(request.body, { reason: text({ min: 10, max: 1000 }) });
    // A disputed milestone stops either side. Begun work stops only the client; for the freelancer
    // the second half is false, so a seller may give up work that is already paid for.
    const inTheWay =
      contract.milestones.find((one) => one.escrow_status === 'disputed') ??
      (side === 'client' && contract.milestones.find(isBegun));
    if (inTheWay) throw milestoneMoved(inTheWay);
    // Reached only after all the checks, since refunds start with the first step of
    // cancelContract.
    cancelContract(world, contract, { by: side, tells: other, reason: reason.trim() });
    return contractView(world, contract, side);
  });

  // The client's way out when begun work is overdue. It skips the check for begun work above and
  // relies on takeStep to let late_cancel through; the reason is made from the milestone's title,
  // not read from the body.
  app.post('/contracts/milestones/:id/late-cancel', (request) => {
    const { contract, milestone, side, other } = takeStep(world, request, 'late_cancel');
    const reason = `${milestone.title}: لم تُسلَّم في موعدها / not delivered in time`;
    cancelContract(world, contract, { by: side, tells: other, reason });
    return contractView(world, contract, side);
  });
}
