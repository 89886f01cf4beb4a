import { proposalsApi } from '@/core/api/proposalsApi';
import type { Proposal } from '@/core/records/projects';
import { type ServerRead, useServerRead } from '@/core/serverRead';

/** One proposal, for its seller or the project's buyer; `known` is what a list told of it. */
export function useProposal(id: string, known?: Proposal): ServerRead<Proposal> {
  return useServerRead<Proposal>(`proposal/${id}`, {
    ask: () => proposalsApi.getById(id),
    start: known,
  });
}
