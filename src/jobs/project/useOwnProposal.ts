import { useEffect, useState } from 'react';
import { proposalsApi } from '@/core/api/proposalsApi';
import type { Job, Proposal } from '@/core/records/projects';
import { t } from '@/core/words';
import { useToldAction } from '@/ui/useToldAction';
import { askToWithdraw } from '../askToWithdraw';
import { showInMyProposals } from '../bidding/myProposals';
import { showInJobList } from '../browse/shownJobList';
import { changeJob, type WriteJob } from '../jobRead';

/** What a visitor does with a project: their proposal, from sending it to taking it back. */
export function useOwnProposal(job: Job, write: WriteJob) {
  const { id } = job;
  const [sent, setSent] = useState<{ proposal?: Proposal } | null>(null);
  const { busy: withdrawing, run } = useToldAction(t('تعذّر السحب', 'Could not withdraw'));

  // Whoever comes back to the page finds there what they sent, before it has loaded again.
  const proposal = sent?.proposal;
  const isKnown = Boolean(job.my_proposal);
  useEffect(() => {
    if (!proposal || isKnown) return;
    const my_proposal = { id: proposal.id, status: proposal.status };
    return () => {
      changeJob(id, (held) => (held.my_proposal ? held : { ...held, my_proposal }));
      showInJobList({ id, my_proposal });
    };
  }, [id, proposal, isKnown]);

  const withdraw = () =>
    run(async () => {
      const own = job.my_proposal;
      if (!own) return;
      await write(() => proposalsApi.withdraw(own.id), {
        show: (held) => ({ ...held, my_proposal: { ...own, status: 'withdrawn' } }),
        isDone: ({ my_proposal }) => my_proposal?.status === 'withdrawn',
      });
      showInMyProposals({ id: own.id, status: 'withdrawn' });
    }, askToWithdraw);

  return {
    sentNow: sent !== null,
    noteSent: (answer?: Proposal) => setSent({ proposal: answer }),
    withdrawing,
    withdraw,
  };
}
