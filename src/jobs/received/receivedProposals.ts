import { type ProposalSort, proposalsApi } from '@/core/api/proposalsApi';
import { changeRead, useServerRead } from '@/core/reads/serverRead';
import type { Proposal } from '@/core/records/projects';
import { heldPages } from '@/ui/lists/heldPages';
import type { NumberedPage } from '@/ui/lists/numberedPages';
import { SERVER_SORTS } from '../proposalSorting';

type ReceivedProposals = NumberedPage<Proposal>;

const receivedKey = (jobId: string, sort: ProposalSort) => `job-proposals/${jobId}/${sort}`;

/** What sellers offer on one project, in an order that the server knows. */
export const useReceivedProposals = (jobId: string, sort: ProposalSort) =>
  useServerRead<ReceivedProposals>(
    receivedKey(jobId, sort),
    heldPages<Proposal>(async (paging) => {
      const { proposals, ...answer } = await proposalsApi.getJobProposals(jobId, {
        ...paging,
        sort_by: sort,
      });
      return { ...answer, rows: proposals };
    }),
  );

/** A proposal was answered: the lists that are shown or remembered follow. */
export function showInReceived(jobId: string, changed: Pick<Proposal, 'id'> & Partial<Proposal>) {
  for (const sort of SERVER_SORTS)
    changeRead<ReceivedProposals>(receivedKey(jobId, sort), (held) => ({
      ...held,
      rows: held.rows.map((row) => (row.id === changed.id ? { ...row, ...changed } : row)),
    }));
}
