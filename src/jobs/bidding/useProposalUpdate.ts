import { proposalsApi } from '@/core/api/proposalsApi';
import type { Proposal } from '@/core/records/projects';
import { useAction } from '@/ui/useAction';
import type { Ask } from '@/ui/useSingleRun';
import { useProposal } from '../proposalRead';
import { showInMyProposals } from './myProposals';
import { hasChanges } from './offerRules';

type Changes = Parameters<typeof proposalsApi.update>[1];

/** A sent proposal as the server has it now, and the way to change it; the lists follow. */
export function useProposalUpdate(known: Proposal) {
  const { id } = known;
  const { value: proposal = known, write } = useProposal(id, known);
  const { busy: saving, error, setError, run } = useAction();

  const save = (changes: Changes, ask?: Ask) => {
    const update = async () => {
      const saved = await write(() => proposalsApi.update(id, changes), {
        show: (held, answer) => ({ ...held, ...changes, ...answer }),
        isDone: (fresh) => hasChanges(fresh, changes),
      });
      showInMyProposals({ ...changes, ...saved, id });
    };
    return run(update, ask);
  };

  return { proposal, saving, error, setError, save };
}
