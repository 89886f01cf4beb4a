import { notePaymentOver } from '@/checkout/begunPayments';
import { contractsApi } from '@/core/api/contractsApi';
import type { Contract, Milestone } from '@/core/records/projects';
import { t } from '@/core/words';
import { isConfirmed } from '@/ui/isConfirmed';
import { doAndTell } from '@/ui/tellDone';
import { useSingleRuns } from '@/ui/useSingleRun';
import { actOnContract, changeMilestone, milestoneIn, takeMilestone } from './contractRead';
import type { CardAction } from './contractRules';
import { areSurelySettled, milestonePaidId } from './milestonePayments';
import {
  cancelAttemptQuestion,
  deleteQuestion,
  lateCancelQuestion,
  startQuestion,
} from './milestoneQuestions';

type Step = {
  question: Parameters<typeof isConfirmed>[0];
  /** The title of the dialog that tells a failure. */
  failed: string;
  send: () => Promise<unknown>;
  /** What ends with it, where that is more than the milestone. */
  ending?: readonly Milestone[];
};

/** Card actions that are filled in on a sheet. */
export type SheetAction = Extract<CardAction, 'fund' | 'submit' | 'review' | 'dispute'>;

/** What the buttons of the milestone cards do; each milestone does one thing at a time. */
export function useMilestoneActions(
  contract: Contract,
  openSheet: (kind: SheetAction, milestoneId: string) => void,
) {
  const { id: contractId } = contract;
  const [running, run] = useSingleRuns();

  const take = (milestone: Milestone, { question, failed, send, ending = [milestone] }: Step) =>
    run(
      milestone.id,
      () =>
        doAndTell(failed, async () => {
          await send();
        }),
      async () => (await areSurelySettled(contract, ending)) && isConfirmed(question),
    );

  const start = (milestone: Milestone) =>
    take(milestone, {
      question: startQuestion,
      failed: t('تعذّر البدء', 'Could not start'),
      send: () =>
        actOnContract(contractId, () => contractsApi.startMilestone(milestone.id), {
          show: takeMilestone,
          isDone: isStarted(milestone.id),
        }),
    });

  const remove = (milestone: Milestone) =>
    take(milestone, {
      question: deleteQuestion,
      failed: t('تعذّر الحذف', 'Could not delete'),
      send: () =>
        actOnContract(contractId, () => contractsApi.deleteMilestone(milestone.id), {
          show: (held) => ({
            ...held,
            milestones: held.milestones?.filter(({ id }) => id !== milestone.id),
          }),
          isDone: (fresh) => !milestoneIn(fresh, milestone.id),
        }),
    });

  const cancelAttempt = (milestone: Milestone) =>
    take(milestone, {
      question: cancelAttemptQuestion,
      failed: t('تعذّر إلغاء محاولة الدفع', 'Could not cancel the payment attempt'),
      send: async () => {
        const { id, pending_escrow_id: attempt } = milestone;
        if (!attempt) return;
        await actOnContract(contractId, () => contractsApi.cancelPendingEscrow(attempt), {
          show: (held) => changeMilestone(held, id, { pending_escrow_id: null }),
          isDone: isAttemptGone(id),
        });
        notePaymentOver(milestonePaidId(contract, milestone));
      },
    });

  const confirmLateCancel = (milestone: Milestone) =>
    take(milestone, {
      question: lateCancelQuestion,
      failed: t('تعذّر الإلغاء', 'Could not cancel'),
      ending: contract.milestones,
      send: () =>
        actOnContract(contractId, () => contractsApi.lateCancelMilestone(milestone.id), {
          show: (held) => ({ ...held, status: 'cancelled' }),
          isDone: ({ status }) => status === 'cancelled',
        }),
    });

  const press = (action: CardAction, milestone: Milestone): void => {
    if (action === 'start') void start(milestone);
    else if (action === 'delete') void remove(milestone);
    else if (action === 'cancel_pending_escrow') void cancelAttempt(milestone);
    else openSheet(action, milestone.id);
  };

  return { running, press, confirmLateCancel };
}

export type MilestoneActions = ReturnType<typeof useMilestoneActions>;

const isStarted = (id: string) => (fresh: Contract) =>
  milestoneIn(fresh, id)?.status === 'in_progress';

/** Not when it was paid in the same second: that is told as the refusal that it is. */
const isAttemptGone = (id: string) => (fresh: Contract) => {
  const milestone = milestoneIn(fresh, id);
  return !milestone?.pending_escrow_id && milestone?.escrow_status !== 'funded';
};
