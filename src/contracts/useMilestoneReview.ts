import { contractsApi } from '@/core/api/contractsApi';
import type { Contract, Milestone, MilestoneStatus } from '@/core/records/projects';
import { formatCount, isAr, t } from '@/core/words';
import { isConfirmed } from '@/orders/orderQuestions';
import { useKeptForm } from '@/shell/state/formMemory';
import { formatIqd } from '@/ui/money';
import { useAction } from '@/ui/useSingleRun';
import { actOnContract, milestoneIn, takeMilestone } from './contractRead';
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
  const { form, change, discard } = useKeptForm(`milestone-review:${milestone.id}`, {
    feedback: '',
  });
  const { busy, error, setError, run } = useAction();
  const feedback = form.feedback.trim();

  const send = (action: keyof typeof OUTCOME) =>
    actOnContract(
      contract.id,
      () => contractsApi.reviewMilestone(milestone.id, { action, feedback: feedback || undefined }),
      {
        show: takeMilestone,
        isDone: (fresh) =>
          OUTCOME[action].some((status) => status === milestoneIn(fresh, milestone.id)?.status),
      },
    );
  const finish = () => {
    discard();
    onDone();
  };

  const approve = async () => {
    const question = approveQuestion(formatIqd(milestone.amount, isAr));
    const ask = () => isConfirmed(question);
    if (await run(() => send('approve'), undefined, ask)) finish();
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
    if (await run(() => send('request_revision'))) finish();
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
