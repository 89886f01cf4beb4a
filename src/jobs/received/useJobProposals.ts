import { useState } from 'react';
import { proposalsApi } from '@/core/api/proposalsApi';
import { sendAndLook } from '@/core/reads/sendOnce';
import type { Proposal } from '@/core/records/projects';
import { t } from '@/core/words';
import { doAndTell } from '@/ui/tellDone';
import { useSingleRuns } from '@/ui/useSingleRun';
import { useJob } from '../jobRead';
import { serverSort, sortProposals } from '../proposalSorting';
import { showInReceived, useReceivedProposals } from './receivedProposals';
import type { SORT_CHOICES } from './receivedTexts';
import { noteAnswered, useStillHiring } from './useStillHiring';

export type SortKey = (typeof SORT_CHOICES)[number]['key'];

const NONE: Proposal[] = [];

/** The proposals of a project, as its buyer orders and answers them. */
export function useJobProposals(jobId: string) {
  const [sortKey, setSortKey] = useState<SortKey>('best_match');
  const { value, write, ...list } = useReceivedProposals(jobId, serverSort(sortKey));
  const project = useJob(jobId);
  const stillHiring = useStillHiring(jobId);
  const [shortlisting, run] = useSingleRuns();

  const shortlist = ({ id }: Proposal) =>
    run(id, () =>
      doAndTell(t('تعذّر الترشيح', 'Could not shortlist'), async () => {
        await write(() => shortlistOnce(id), { show: (held) => held });
        showInReceived(jobId, { id, status: 'shortlisted' });
        noteAnswered(jobId);
      }),
    );

  return {
    ...list,
    rows: sortProposals(value?.rows ?? NONE, sortKey),
    sortKey,
    setSortKey,
    job: project.value,
    /** What stands above the proposals. */
    headKnown: stillHiring.settled && (project.value !== undefined || project.error !== null),
    shortlisting,
    shortlist,
    refresh() {
      list.refresh();
      project.reloadQuietly();
    },
    /** One of them was answered, or is being paid for. */
    noteResolved() {
      list.reloadQuietly();
      project.reloadQuietly();
      noteAnswered(jobId);
    },
  };
}

export type JobProposals = ReturnType<typeof useJobProposals>;

/** The list asks only for its first rows again; the proposal itself knows whether it was done. */
const shortlistOnce = (id: string) =>
  sendAndLook(
    `proposal/${id}/status`,
    () => proposalsApi.respond(id, 'shortlisted'),
    () => proposalsApi.getById(id),
    ({ status }) => status === 'shortlisted',
  );
