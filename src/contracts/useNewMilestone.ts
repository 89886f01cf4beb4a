import { useState } from 'react';
import { MIN_PAYMENT_IQD } from '@/checkout/checkoutMethods';
import { contractsApi } from '@/core/api/contractsApi';
import type { Contract } from '@/core/records/projects';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { useAction } from '@/ui/useAction';
import { actOnContract, lookForNew, takeContract } from './contractRead';
import { budgetError, splitFor } from './milestoneSplit';

/** Characters, without the blanks around. */
const MIN_TITLE_CHARS = 3;
export const MAX_TITLE_CHARS = 200;
export const MAX_DESCRIPTION_CHARS = 2000;

const EMPTY = { title: '', amount: '', description: '' };

/** The buyer's new milestone, paid out of a total that stays as it is. */
export function useNewMilestone(contract: Contract, onDone: () => void) {
  const kept = useKeptForm(`milestone:${contract.id}`, EMPTY);
  const { form, change } = kept;
  const [sourceId, chooseSource] = useState<string | null>(null);
  const { busy, error, setError, run } = useAction({ ...kept, onSent: onDone });
  const title = form.title.trim();
  const amount = Number(form.amount);
  const split = splitFor(contract, amount, sourceId);

  const add = () => {
    const problem = budgetError(split);
    if (problem) return setError(problem);
    const description = form.description.trim() || undefined;
    void run(() => {
      const { isThere, mayRepeat } = lookForNew(
        contract.milestones,
        { title, amount },
        kept.noteTry,
      );
      return actOnContract(
        contract.id,
        () =>
          contractsApi.addMilestones(
            contract.id,
            [{ title, amount, description }],
            split.source?.id,
          ),
        { show: takeContract, isDone: ({ milestones }) => isThere(milestones), mayRepeat },
      );
    });
  };

  return {
    ...form,
    write: (typed: Partial<typeof EMPTY>) => {
      change(typed);
      setError(null);
    },
    split,
    chooseSource(id: string) {
      chooseSource(id);
      setError(null);
    },
    canAdd: title.length >= MIN_TITLE_CHARS && amount >= MIN_PAYMENT_IQD,
    busy,
    error,
    add,
  };
}
