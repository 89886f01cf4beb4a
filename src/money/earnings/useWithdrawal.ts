import { errorAnswer, isRefusal } from '@/core/api/errorBody';
import { getApiError } from '@/core/api/errors';
import { paymentsApi } from '@/core/api/paymentsApi';
import { lateOutcome, noteOpenEnd } from '@/core/reads/lateOutcome';
import { sendAndLook } from '@/core/reads/sendOnce';
import { changeRead, reloadReads } from '@/core/reads/serverRead';
import { noteWork, useUnderWay } from '@/core/reads/underWay';
import type { PayoutAccount, Transaction } from '@/core/records/money';
import { useAuthStore } from '@/core/session/authStore';
import { isAr, t } from '@/core/words';
import { alert } from '@/device/alerts';
import { isConfirmed } from '@/ui/isConfirmed';
import { formatIqd } from '@/ui/money';
import { useAnsweredRun } from '@/ui/useAction';
import { BALANCES_READ, type Balances, MONEY_READS } from './earningsReads';
import { destinationLabel } from './withdrawalRules';

type Withdrawal = { amount: number; account: PayoutAccount };

const PAYOUT = 'payout';

/** Who has asked for money and not heard what became of it, by their ids. */
const unheard = new Set<string | undefined>();

const asBehind = (held: Balances): Balances => ({ ...held, isBehind: true });

/** Those that are still on their way are listed only when asked for. */
async function newestPayouts(): Promise<Transaction[]> {
  const newest = { side: 'seller', include_pending: true } as const;
  const { transactions } = await paymentsApi.getTransactions(newest);
  return transactions.filter((one) => one.transaction_type === 'payout');
}

/** Where the answer is lost, a payout that was not there before tells that it was done. */
async function send({ amount, account }: Withdrawal, noteSending: () => void): Promise<unknown> {
  const before = await newestPayouts().catch((failure: unknown) => {
    if (!errorAnswer(failure)) throw failure;
    return null;
  });
  noteSending();
  const request = () => paymentsApi.requestPayout({ amount, payment_account_id: account.id });
  if (before) {
    const isNew = (one: Transaction) =>
      one.amount === amount && before.every(({ id }) => id !== one.id);
    return sendAndLook(PAYOUT, request, newestPayouts, (rows) => rows.some(isNew));
  }
  // A history that fails keeps nobody from their money, but then nobody can look there.
  return request().catch((failure: unknown) => {
    noteOpenEnd(failure);
    throw failure;
  });
}

/**
 * Asks for money once. From the press until it is known what became of it no second request begins,
 * on no screen, and after it the balance counts only when the server has told it anew.
 */
export function useWithdrawal(refresh: () => void) {
  const sending = useUnderWay(PAYOUT) !== undefined;
  const [, run] = useAnsweredRun(
    (failure) => alert({ title: failed, message: getApiError(failure, tryLater) }),
    undefined,
    true,
  );

  const askAnew = () => {
    changeRead(BALANCES_READ, asBehind);
    refresh();
    // Another screen may show them by now, or this one other rows.
    reloadReads(MONEY_READS);
  };

  const request = async (withdrawal: Withdrawal, onDone: () => void) => {
    const me = useAuthStore.getState().user?.id;
    const wasUnheard = unheard.has(me);
    /** A slow server may still do what was not there when it was looked for. */
    const settle = async (sent: Promise<unknown>) => {
      const isHeard = await sent.then(
        () => true,
        // A refusal tells nothing of the request before.
        async (failure) => (isRefusal(failure) ? !wasUnheard : lateOutcome(failure)),
      );
      if (isHeard) unheard.delete(me);
      askAnew();
    };
    const work = () => {
      const sent = send(withdrawal, () => unheard.add(me));
      noteWork(PAYOUT, settle(sent));
      return sent;
    };
    // What the question sends them to look at tells what has been done since.
    if (wasUnheard) reloadReads(MONEY_READS);
    const isDone = await run(work, { ask: () => isConfirmed(question(withdrawal, wasUnheard)) });
    if (!isDone) return;
    onDone();
    alert(requested);
  };
  return { sending, request };
}

function question({ amount, account }: Withdrawal, wasUnheard: boolean) {
  const money = formatIqd(amount, isAr);
  const destination = destinationLabel(account, isAr);
  const transfer = t(
    `نحوّل ${money} إلى ${destination} يدوياً، وعادةً خلال ٥ أيام عمل.`,
    `We usually transfer ${money} to ${destination} manually within 5 working days.`,
  );
  return {
    title: t('تأكيد طلب السحب', 'Confirm payout request'),
    message: wasUnheard ? `${mayHaveGone}\n\n${transfer}` : transfer,
    no: t('تراجع', 'Back'),
    yes: t('سحب الأرباح', 'Withdraw earnings'),
  };
}

const mayHaveGone = t(
  'لم يصل ردّ على طلب سابق، وربما تم. راجع أولاً مبلغ «قيد التحويل» أعلى الصفحة.',
  'An earlier request got no answer, and may have gone through. First check "Transfer in progress" at the top of the page.',
);
const requested = {
  title: t('تم استلام طلب السحب', 'Payout requested'),
  message: t(
    'نحوّل المبلغ عادةً خلال ٥ أيام عمل، وستجده في سجل المعاملات.',
    'We usually transfer within 5 working days; it shows in your transaction history.',
  ),
};
const failed = t('تعذّر طلب السحب', "Couldn't request the payout");
const tryLater = t('حاول مرة أخرى لاحقاً.', 'Please try again later.');
