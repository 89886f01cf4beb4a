import { useState } from 'react';
import { contractsApi } from '@/core/api/contractsApi';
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

const OUTCOME = {
  approve: ['approved', 'paid'],
  request_revision: ['revision_requested'],
} satisfies Record<string, MilestoneStatus[]>;

/** The buyer's word on what was handed in; it stays with its milestone until it is sent. */
export function useMilestoneReview(contract: Contract, milestone: Milestone, onDone: () => void) {
  const [round] = useState(() => roundOf(milestone));
  const kept = useKeptForm(`milestone-review:${round}`, { feedback: '' });
  const { form, change } = kept;
  const { busy, error, setError, run } = useAction({ ...kept, onSent: onDone });
  const feedback = form.feedback.trim();

  const send = (action: keyof typeof OUTCOME) =>
    actOnContract(
      contract.id,
      () => contractsApi.reviewMilestone(milestone.id, { action, feedback: feedback || undefined }),
      {
        show: takeMilestone,
        isDone(fresh) {
          const now = milestoneIn(fresh, milestone.id);
          // The seller may have handed in anew by now.
          if (action === 'request_revision' && now && roundOf(now) !== round) return true;
          return OUTCOME[action].some((status) => status === now?.status);
        },
      },
    );

  const approve = async () => {
    const question = approveQuestion(formatIqd(milestone.amount, isAr));
    const ask = () => isConfirmed(question);
    await run(() => send('approve'), ask);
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
    await run(() => send('request_revision'));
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
