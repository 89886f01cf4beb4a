import type { Dispute } from '@/core/records/orders';
import { contracts, type DisputeRow, disputes } from '../marketplace';
import { DAY_MS, idFor, type World } from '../world';

const COMPLAINT = 'ما سُلّم يختلف عمّا اتفقنا عليه في الوصف، وطلبت التصحيح مرتين دون نتيجة.';

type About = Pick<DisputeRow, 'order_id' | 'milestone_id' | 'status_before'>;

export function addDispute(
  world: World,
  about: About,
  openedAt: string,
  given: Partial<Dispute> = {},
): DisputeRow {
  const after = (days: number) => new Date(Date.parse(openedAt) + days * DAY_MS).toISOString();
  const isDecided = given.status?.startsWith('resolved') ?? false;
  return disputes(world).add({
    ...about,
    id: idFor(`disputes/${about.order_id ?? about.milestone_id}`),
    status: 'open',
    reason: 'not_as_described',
    description: COMPLAINT,
    evidence_files: [],
    initiated_by: 'client',
    respondent_role: 'freelancer',
    respondent_statement: null,
    respondent_evidence_files: [],
    respondent_submitted_at: given.respondent_statement ? after(1) : null,
    response_due_at: after(2),
    created_at: openedAt,
    resolved_at: isDecided ? after(3) : null,
    resolution: null,
    split_refund_amount: null,
    ...given,
  });
}

/** Those of the milestones that the sample contracts are stuck on. */
export function addMilestoneDisputes(world: World): void {
  for (const contract of contracts(world).all())
    for (const milestone of contract.milestones)
      if (milestone.status === 'disputed')
        addDispute(
          world,
          { order_id: null, milestone_id: milestone.id, status_before: 'submitted' },
          world.iso(-DAY_MS),
        );
}
