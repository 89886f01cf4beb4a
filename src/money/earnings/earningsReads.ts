import { paymentsApi } from '@/core/api/paymentsApi';
import { useServerRead } from '@/core/reads/serverRead';
import type { PaymentSummary, Transaction } from '@/core/records/money';
import { type NumberedPage, numberedPages } from '@/ui/lists/numberedPages';
import type { TransactionSide } from '@/ui/transactionTexts';

const PAGE_SIZE = 20;

/** `isBehind`: a withdrawal was sent since, and the server has not told what it left. */
export type Balances = PaymentSummary & { isBehind?: true };
export type History = NumberedPage<Transaction>;

/** What all keys of this file begin with. */
export const MONEY_READS = 'payment-';
export const BALANCES_READ = `${MONEY_READS}balances`;

export const useBalances = () =>
  useServerRead<Balances>(BALANCES_READ, { ask: paymentsApi.getSummary });

/** One side's movements of money, the newest first. */
export const useHistory = (side: TransactionSide, includePending: boolean) =>
  useServerRead<History>(
    `${MONEY_READS}history:${side}:${includePending}`,
    numberedPages<Transaction>(async (number) => {
      const { transactions, total, page } = await paymentsApi.getTransactions({
        include_pending: includePending,
        side,
        page: number,
        page_size: PAGE_SIZE,
      });
      return { rows: transactions, total, page, totalPages: Math.ceil(total / PAGE_SIZE) };
    }),
  );
