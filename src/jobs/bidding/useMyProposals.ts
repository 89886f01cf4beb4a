import { useState } from 'react';
import { proposalsApi } from '@/core/api/proposalsApi';
import { sendAndLook } from '@/core/reads/sendOnce';
import { useServerRead } from '@/core/reads/serverRead';
import type { Proposal, ProposalStatus } from '@/core/records/projects';
import { t } from '@/core/words';
import { heldPages } from '@/ui/lists/heldPages';
import type { NumberedPage } from '@/ui/lists/numberedPages';
import { doAndTell } from '@/ui/tellDone';
import { useSingleRuns } from '@/ui/useSingleRun';
import { askToWithdraw } from '../askToWithdraw';
import { changeJob } from '../jobRead';
import { myProposalsKey, showInMyProposals } from './myProposals';

/** The proposals that the person sent, the newest first. */
export function useMyProposals() {
  const [status, setStatus] = useState<ProposalStatus | null>(null);
  const { value, write, ...list } = useServerRead<NumberedPage<Proposal>>(
    myProposalsKey(status),
    heldPages(async (paging) => {
      const { proposals, ...answer } = await proposalsApi.getMyProposals({
        ...paging,
        status: status ?? undefined,
      });
      return { ...answer, rows: proposals };
    }),
  );
  const [withdrawing, run] = useSingleRuns();

  const withdraw = ({ id, job }: Proposal) =>
    run(
      id,
      () =>
        doAndTell(t('تعذّر السحب', 'Could not withdraw'), async () => {
          await write(() => withdrawOnce(id), { show: (held) => held });
          showInMyProposals({ id, status: 'withdrawn' });
          changeJob(job.id, (held) => ({ ...held, my_proposal: { id, status: 'withdrawn' } }));
        }),
      askToWithdraw,
    );

  return { ...list, rows: value?.rows ?? [], status, setStatus, withdrawing, withdraw };
}

export type MyProposals = ReturnType<typeof useMyProposals>;

/** The list asks only for its first rows again; the proposal itself knows whether it was done. */
const withdrawOnce = (id: string) =>
  sendAndLook(
    `proposal/${id}/status`,
    () => proposalsApi.withdraw(id),
    () => proposalsApi.getById(id),
    ({ status }) => status === 'withdrawn',
  );
