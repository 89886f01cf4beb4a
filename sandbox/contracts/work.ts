/** The work on a milestone: begun, handed in, judged by the buyer or by time. */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { isAllowedDeliverable } from '@/contracts/deliverableLinks';
import { listOf, oneOf, optional, read, text } from '../fields';
import { refuseForeignFiles } from '../files';
import { type ContractRow, contracts } from '../marketplace';
import { refuse, refuseField } from '../refusals';
import { DAY_MS, type World } from '../world';
import { payMilestone, takeStep } from './life';
import { milestoneView } from './reading';
import { announce, bothOf, preview } from './talk';

/**
 * Counted from the moment of handing in: submit writes the deadline, and approveByItself pays once
 * it is reached.
 */
const JUDGING_DAYS = 10;
const MAX_DELIVERABLES = 10;
const MIN_REVISION_FEEDBACK = 10;

/** Without an answer the work counts as approved; the days stand still while the staff look at it. */
function approveByItself(world: World): void {
  // Up to when each frozen contract's deadlines have already been moved. It is keyed by the row
  // object itself, so the memory goes away together with the row.
  const stoodStillUntil = new WeakMap<ContractRow, number>();
  const standStill = (contract: ContractRow, now: number) => {
    // The first pass after a freeze counts from frozen_at, later ones from the pass before, so no
    // stretch is added twice. Frozen at 12:00 and seen at 12:05, a deadline moves by five minutes;
    // seen again at 12:07, by two more. The Math.max below keeps a deadline from moving backwards.
    const before = stoodStillUntil.get(contract) ?? Date.parse(contract.frozen_at ?? '');
    stoodStillUntil.set(contract, now);
    for (const one of contract.milestones)
      if (one.auto_release_at)
        one.auto_release_at = new Date(
          Date.parse(one.auto_release_at) + Math.max(0, now - before),
        ).toISOString();
  };
  // Tells the caller whether this pass paid anything; moving the deadlines of frozen contracts
  // does not count.
  world.whenDue((now) => {
    let hasPaid = false;
    for (const contract of contracts(world).filter((one) => one.status === 'active')) {
      if (contract.frozen_at) {
        standStill(contract, now);
        // Must skip the loop below, or work would be paid while its contract is frozen.
        continue;
      }
      // Forgets the last freeze, so that a later one starts from its own frozen_at and not from an
      // old pass.
      stoodStillUntil.delete(contract);
      for (const milestone of contract.milestones) {
        // Both are needed: a deadline left on a milestone that is no longer submitted pays
        // nothing. A deadline equal to now is already due.
        const isDue =
          milestone.status === 'submitted' && Date.parse(milestone.auto_release_at ?? '') <= now;
        if (!isDue) continue;
        hasPaid = true;
        // Both people are told, since neither of them did this.
        payMilestone(
          world,
          { contract, milestone },
          { news: 'milestone_auto_approved', to: bothOf(contract) },
        );
      }
    }
    return hasPaid;
  });
}

export function register(app: FastifyInstance, world: World): void {
  approveByItself(world);

  app.post('/contracts/milestones/:id/start', (request) => {
    // takeStep comes first in each of these routes: it finds the milestone and both sides for the
    // named step before anything is changed.
    const { contract, milestone, side, other } = takeStep(world, request, 'start');
    milestone.status = 'in_progress';
    announce(world, contract, 'milestone_started', [other], { milestone_title: milestone.title });
    return milestoneView(world, contract, milestone, side);
  });

  app.post('/contracts/milestones/:id/submit', (request) => submit(world, request));
  app.post('/contracts/milestones/:id/review', (request) => review(world, request));
}

/** A foreign address that looks like one of our private files would be opened as such. */
const isFineLink = (url: string) =>
  isAllowedDeliverable(url) &&
  !/^https?:\/\/[^/]*\/(uploads|api\/v1\/files)\/attachments\//i.test(url);

function submit(world: World, request: FastifyRequest) {
  const { me, contract, milestone, side, other } = takeStep(world, request, 'submit');
  const input = read(request.body, {
    submission_note: optional(text({ max: 2000 })),
    deliverables: listOf(text({ min: 1, max: 2000 }), { max: MAX_DELIVERABLES }),
  });
  // A note of spaces alone becomes null and so does not count as work handed in.
  const note = input.submission_note?.trim() || null;
  // The same link given twice is kept once, at its first place; deliverable_count below counts
  // what is left.
  const deliverables = [...new Set(input.deliverables)];
  // Ten days later money would go out for nothing.
  if (!note && deliverables.length === 0)
    throw refuse(
      422,
      'اكتب ملاحظة أو أرفق العمل قبل التسليم.',
      'Write a note or attach the work before you submit it.',
    );
  refuseForeignFiles(world, me, deliverables);
  if (!deliverables.every((url) => url.startsWith(world.site) || isFineLink(url)))
    throw refuse(
      422,
      'أحد الروابط غير مقبول. استعمل رابطاً لموقع يحفظ الملفات.',
      'One of the links is not accepted. Use a link to a site that keeps files.',
    );
  // Written only after all checks have passed, so a refused submission leaves the milestone's
  // earlier note and files as they were. Handed in on 1 March at noon, it falls due on 11 March at
  // noon.
  Object.assign(milestone, {
    status: 'submitted',
    submission_note: note,
    deliverables,
    auto_release_at: world.iso(JUDGING_DAYS * DAY_MS),
  });
  announce(world, contract, 'milestone_submitted', [other], {
    milestone_title: milestone.title,
    deliverable_count: deliverables.length,
    ...(note && { note_preview: preview(note) }),
  });
  return milestoneView(world, contract, milestone, side);
}

function review(world: World, request: FastifyRequest) {
  // Read before takeStep, unlike in submit, because the action in the body is the name of the step
  // to take.
  const input = read(request.body, {
    action: oneOf('approve', 'request_revision'),
    feedback: optional(text({ max: 2000 })),
  });
  const { contract, milestone, side, other } = takeStep(world, request, input.action);
  const feedback = input.feedback?.trim() ?? '';
  if (input.action === 'approve') {
    // Feedback sent along with an approval is not stored. Only the seller's side is told, as the
    // buyer is the one acting.
    payMilestone(world, { contract, milestone }, { news: 'milestone_approved', to: [other] });
    return milestoneView(world, contract, milestone, side);
  }
  // Measured after trimming: ten spaces are refused, and so is "too dark" with its eight
  // characters.
  if (feedback.length < MIN_REVISION_FEEDBACK)
    throw refuseField(
      'feedback',
      'اكتب للبائع ما الذي يجب تعديله.',
      'Tell the seller what to change.',
    );
  // Uses up one revision, so 3 becomes 2. Clearing auto_release_at stops the days of judging; the
  // next submit starts them anew in full.
  Object.assign(milestone, {
    status: 'revision_requested',
    feedback,
    revisions_left: (milestone.revisions_left ?? 0) - 1,
    auto_release_at: null,
  });
  announce(world, contract, 'milestone_revision_requested', [other], {
    milestone_title: milestone.title,
    feedback_preview: preview(feedback),
  });
  return milestoneView(world, contract, milestone, side);
}
