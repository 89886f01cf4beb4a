import { proposalsApi } from '@/core/api/proposalsApi';
import { type ServerRead, useServerRead } from '@/core/reads/serverRead';
import type { Proposal } from '@/core/records/projects';

/**
 * One proposal, for its seller or the project's buyer; `known` is what a list told of it, and
 * `onChange` hears what the server says of it now.
 */
export function useProposal(
  id: string,
  known?: Proposal,
  onChange?: (now: Proposal) => void,
): ServerRead<Proposal> {
  return useServerRead<Proposal>(`proposal/${id}`, {
    ask: () => proposalsApi.getById(id),
    start: known,
    onChange,
  });
}
