import { type ContractFilter, contractsApi } from '@/core/api/contractsApi';
import type { Contract } from '@/core/records/projects';
import { changeRead, useServerRead } from '@/core/serverRead';
import { useNews } from '@/orders/useNews';
import { type NumberedPage, numberedPages } from '@/ui/lists/numberedPages';

const PAGE_SIZE = 20;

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
    numberedPages(async (wanted) => {
      const { contracts, page, total_pages } = await contractsApi.getMy({
        status: status ?? undefined,
        page: wanted,
        page_size: PAGE_SIZE,
      });
      return { rows: contracts, page, totalPages: total_pages };
    }),
  );
  useNews(list.reloadQuietly);
  return { ...list, rows: value?.rows ?? [] };
}

/** A contract's page knows more than the lists: they follow it, remembered ones too. */
export function showInLists({ milestones = [], ...contract }: Contract): void {
  const row: Contract = {
    ...contract,
    milestone_count: milestones.length,
    completed_milestones: milestones.filter(({ status }) => status === 'paid').length,
  };
  const update = (held: NumberedPage<Contract>) =>
    held.rows.some(({ id }) => id === row.id)
      ? { ...held, rows: held.rows.map((one) => (one.id === row.id ? row : one)) }
      : held;
  for (const status of [null, ...CONTRACT_FILTERS]) {
    changeRead(listKey(status), update, { isNews: true });
  }
}
