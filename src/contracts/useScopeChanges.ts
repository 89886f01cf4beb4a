import { contractsApi, type ExtraWork } from '@/core/api/contractsApi';
import type { NoteTry } from '@/core/reads/sendOnce';
import type { ScopeChange } from '@/core/records/projects';
import { type ExtraWorkList, lookForNew, reloadContract, useExtraWork } from './contractRead';

type Answer = Extract<ScopeChange['status'], 'accepted' | 'declined' | 'withdrawn'>;

/** The extra work on a contract, and all that its two parties do about it. */
export function useScopeChanges(contractId: string) {
  const { value: list, write } = useExtraWork(contractId);

  const follow = (sent: Promise<unknown>) => sent.finally(() => reloadContract(contractId));

  const answer = (id: string, status: Answer, send: () => Promise<unknown>) =>
    follow(
      write(send, {
        show: (held) => withStatus(held, id, status),
        isDone: ({ changes }) => changes.some((one) => one.id === id && one.status === status),
      }),
    );

  return {
    list,
    accept: (id: string) => answer(id, 'accepted', () => contractsApi.acceptScopeChange(id)),
    decline: (id: string, reason: string) =>
      answer(id, 'declined', () => contractsApi.declineScopeChange(id, reason || undefined)),
    withdraw: (id: string) => answer(id, 'withdrawn', () => contractsApi.withdrawScopeChange(id)),
    create(extra: ExtraWork, noteTry: NoteTry) {
      const { isThere, mayRepeat } = lookForNew(list?.changes, extra, noteTry);
      return follow(
        write(() => contractsApi.createScopeChange(contractId, extra), {
          show: (held) => held,
          isDone: ({ changes }) => isThere(changes),
          mayRepeat,
        }),
      );
    },
  };
}

export type ScopeChanges = ReturnType<typeof useScopeChanges>;

const withStatus = (list: ExtraWorkList, id: string, status: Answer): ExtraWorkList => ({
  ...list,
  changes: list.changes.map((one) => (one.id === id ? { ...one, status } : one)),
});
