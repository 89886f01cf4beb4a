import { getApiError } from '@/core/api/errors';
import { paymentsApi } from '@/core/api/paymentsApi';
import { changeRead, type ServerRead } from '@/core/reads/serverRead';
import type { PayoutAccount, Transaction } from '@/core/records/money';
import { isAr, t } from '@/core/words';
import { alert } from '@/device/alerts';
import { isConfirmed } from '@/ui/isConfirmed';
import { formatIqd } from '@/ui/money';
import { useAnsweredRun } from '@/ui/useAction';
import { BALANCES_READ, type Balances, type History } from './earningsReads';
import { destinationLabel } from './withdrawalRules';

type Withdrawal = { amount: number; account: PayoutAccount };
type Reads = { balances: ServerRead<Balances>; history: ServerRead<History> };

const asBehind = (held: Balances): Balances => ({ ...held, isBehind: true });

/** Without them nobody could tell a new payout from an older one, should its answer be lost. */
async function knownIds(history: History | undefined): Promise<Set<string>> {
  const newest = { side: 'seller', include_pending: true } as const;
  const rows = history?.rows ?? (await paymentsApi.getTransactions(newest)).transactions;
  return new Set(rows.map(({ id }) => id));
}

/**
 * Asks for money once: from the press until the question is left or the request has ended no second
 * one begins, and after a request the balance counts only when the server has told it anew.
 */
export function useWithdrawal({ balances, history }: Reads) {
  const tellFailure = (failure: unknown) => {
    // It may have gone through: until the server has told what is left, nothing more is asked for.
    changeRead(BALANCES_READ, asBehind);
    alert({ title: failed, message: getApiError(failure, tryLater) });
  };
  const [sending, run] = useAnsweredRun(tellFailure, undefined, true);

  const send = ({ amount, account }: Withdrawal) =>
    balances.write(
      async () => {
        // A history that fails keeps nobody from their money.
        const known = await knownIds(history.value).catch(() => null);
        const isNewPayout = (row: Transaction) =>
          row.transaction_type === 'payout' && row.amount === amount && !known?.has(row.id);
        return history.write(
          () => paymentsApi.requestPayout({ amount, payment_account_id: account.id }),
          {
            show: (held) => held,
            isDone: known ? ({ rows }) => rows.some(isNewPayout) : undefined,
          },
        );
      },
      { atOnce: true, show: asBehind },
    );

  const request = async (withdrawal: Withdrawal, onDone: () => void) => {
    const work = () =>
      send(withdrawal).finally(() => {
        balances.refresh();
        history.refresh();
      });
    const isDone = await run(work, { ask: () => isConfirmed(question(withdrawal)) });
    if (!isDone) return;
    onDone();
    alert(requested);
  };
  return { sending, request };
}

function question({ amount, account }: Withdrawal) {
  const money = formatIqd(amount, isAr);
  const destination = destinationLabel(account, isAr);
  return {
    title: t('تأكيد طلب السحب', 'Confirm payout request'),
    message: t(
      `نحوّل ${money} إلى ${destination} يدوياً، وعادةً خلال ٥ أيام عمل.`,
      `We usually transfer ${money} to ${destination} manually within 5 working days.`,
    ),
    no: t('تراجع', 'Back'),
    yes: t('سحب الأرباح', 'Withdraw earnings'),
  };
}

const requested = {
  title: t('تم استلام طلب السحب', 'Payout requested'),
  message: t(
    'نحوّل المبلغ عادةً خلال ٥ أيام عمل، وستجده في سجل المعاملات.',
    'We usually transfer within 5 working days; it shows in your transaction history.',
  ),
};
const failed = t('تعذّر طلب السحب', "Couldn't request the payout");
const tryLater = t('حاول مرة أخرى لاحقاً.', 'Please try again later.');
