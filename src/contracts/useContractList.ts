import { type ContractFilter, contractsApi } from '@/core/api/contractsApi';
import { changeRead, useServerRead } from '@/core/reads/serverRead';
import type { Contract } from '@/core/records/projects';
import { heldPages } from '@/ui/lists/heldPages';
import type { NumberedPage } from '@/ui/lists/numberedPages';
import { hasDispute } from './contractRules';

export const CONTRACT_FILTERS: readonly ContractFilter[] = [
  'active',
  'completed',
  'disputed',
  'cancelled',
];

const listKey = (status: ContractFilter | null) => `contracts/${status ?? 'all'}`;

/** The person's contracts, bought and sold; null for all of them. */
export function useContractList(status: ContractFilter | null) {
  const { value, ...list } = useServerRead<NumberedPage<Contract>>(
    listKey(status),
    heldPages(async (paging) => {
      const { contracts, ...answer } = await contractsApi.getMy({
        status: status ?? undefined,
        ...paging,
      });
      return { ...answer, rows: contracts };
    }),
  );
  return { ...list, rows: value?.rows ?? [] };
}

/** A contract's page knows more than the lists: they follow it, remembered ones too. */
export function showInLists(contract: Contract): void {
  const { milestones = [], ...head } = contract;
  const row: Contract = {
    ...head,
    milestone_count: milestones.length,
    completed_milestones: milestones.filter(({ status }) => status === 'paid').length,
  };
  for (const status of [null, ...CONTRACT_FILTERS]) {
    const shown = belongsTo(status, contract) ? [row] : [];
    const update = (held: NumberedPage<Contract>) =>
      held.rows.some(({ id }) => id === row.id)
        ? { ...held, rows: held.rows.flatMap((one) => (one.id === row.id ? shown : [one])) }
        : held;
    changeRead(listKey(status), update, { isNews: true });
  }
}

/** A contract goes on while the staff decide about one of its milestones: it is in two lists then. */
const belongsTo = (filter: ContractFilter | null, contract: Contract) =>
  filter === null || filter === contract.status || (filter === 'disputed' && hasDispute(contract));
