import { useState } from 'react';
import { contractsApi } from '@/core/api/contractsApi';
import { unlessRefused } from '@/core/reads/sendOnce';
import type { Contract, Milestone, MilestoneStatus } from '@/core/records/projects';
import { formatCount, isAr, t } from '@/core/words';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { isConfirmed } from '@/ui/isConfirmed';
import { formatIqd } from '@/ui/money';
import { useAction } from '@/ui/useAction';
import { actOnContract, milestoneIn, roundOf, takeMilestone } from './contractRead';
import { approveQuestion } from './milestoneQuestions';

export const MAX_REVIEW_FEEDBACK_CHARS = 2000;
/** Characters, without the blanks around. */
export const MIN_REVISION_FEEDBACK_CHARS = 10;

const APPROVED: ReadonlySet<string> = new Set<MilestoneStatus>(['approved', 'paid']);

/** The buyer's word on what was handed in; it stays with its milestone until it is sent. */
export function useMilestoneReview(contract: Contract, milestone: Milestone, onDone: () => void) {
  const [round] = useState(() => roundOf(milestone));
  const kept = useKeptForm(`milestone-review:${round}`, { feedback: '' });
  const { form, change } = kept;
  const { busy, error, setError, run } = useAction({ ...kept, onSent: onDone });
  const feedback = form.feedback.trim();

  const send = (
    action: 'approve' | 'request_revision',
    isDone: (now: Milestone, failure: unknown) => boolean,
  ) =>
    actOnContract(
      contract.id,
      () => contractsApi.reviewMilestone(milestone.id, { action, feedback: feedback || undefined }),
      {
        show: takeMilestone,
        isDone(fresh, failure) {
          const now = milestoneIn(fresh, milestone.id);
          return now !== undefined && isDone(now, failure);
        },
      },
    );

  const approve = async () => {
    const question = approveQuestion(formatIqd(milestone.amount, isAr));
    const ask = () => isConfirmed(question);
    await run(() => send('approve', ({ status }) => APPROVED.has(status)), ask);
  };

  const requestRevision = async () => {
    if (feedback.length < MIN_REVISION_FEEDBACK_CHARS) {
      const min = formatCount(MIN_REVISION_FEEDBACK_CHARS);
      return setError(
        t(
          `اكتب للبائع ما الذي يجب تعديله (${min} أحرف على الأقل).`,
          `Tell the seller what to change (at least ${min} characters).`,
        ),
      );
    }
    // The seller may have handed in anew by now.
    const isSentBack = (now: Milestone) =>
      now.status === 'revision_requested' || roundOf(now) !== round;
    await run(() => send('request_revision', unlessRefused(isSentBack)));
  };

  return {
    feedback: form.feedback,
    write: (typed: string) => {
      change({ feedback: typed });
      setError(null);
    },
    busy,
    error,
    approve,
    requestRevision,
  };
}
