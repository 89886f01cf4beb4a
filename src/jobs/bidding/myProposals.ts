import { changeRead } from '@/core/reads/serverRead';
import type { Proposal, ProposalStatus } from '@/core/records/projects';
import type { NumberedPage } from '@/ui/lists/numberedPages';
import { PROPOSAL_STATUS_LABELS } from '@/ui/statusLabels';

export const PROPOSAL_STATUSES = Object.keys(PROPOSAL_STATUS_LABELS) as ProposalStatus[];

/** The own proposals of one status, or all of them. */
export const myProposalsKey = (status: ProposalStatus | null) => `proposals/my/${status ?? ''}`;

/** A proposal was changed elsewhere: the lists that are remembered follow. */
export function showInMyProposals(changed: Pick<Proposal, 'id'> & Partial<Proposal>): void {
  for (const status of [null, ...PROPOSAL_STATUSES]) {
    changeRead<NumberedPage<Proposal>>(myProposalsKey(status), (held) => ({
      ...held,
      rows: held.rows.map((row) => (row.id === changed.id ? { ...row, ...changed } : row)),
    }));
  }
}
