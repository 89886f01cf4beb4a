import { useState } from 'react';
import { isSurelyUnpaid } from '@/checkout/begunPayments';
import type { usePaySheet } from '@/checkout/usePaySheet';
import type { useWalletCheck } from '@/checkout/useWalletCheck';
import { proposalsApi } from '@/core/api/proposalsApi';
import type { Proposal } from '@/core/records/projects';
import { t } from '@/core/words';
import { useSilentAction } from '@/ui/useAction';
import { changeJob } from '../jobRead';
import { personName } from '../personName';
import { useProposal } from '../proposalRead';

export type HireProps = {
  proposal: Proposal;
  pay: ReturnType<typeof usePaySheet>;
  wallet: ReturnType<typeof useWalletCheck>;
  /** The buyer is on the payment page. */
  onInitiated: () => void;
};

/** From an offer to its payment page. Nobody is hired here: the server does it when the money arrives. */
export function useHire({ proposal, pay, wallet, onInitiated }: HireProps) {
  const { id, bid_amount, updated_at, job, freelancer } = proposal;
  // A refusal, such as for a price that moved, brings the offer as it is now.
  const { write } = useProposal(id, proposal);
  const [asksForWallet, setAsksForWallet] = useState(false);
  const { busy, error, setError, run } = useSilentAction();

  const askForPage = async (): Promise<string> => {
    const send = () =>
      proposalsApi.hire(id, {
        provider: pay.method,
        expectedAmount: bid_amount,
        expectedUpdatedAt: updated_at,
      });
    const answer = await pay.send(() => write(send, { show: (held) => held }));
    changeJob(job.id, (held) => ({
      ...held,
      status: 'in_progress',
      awaiting_first_payment: true,
    }));
    return answer?.payment_redirect_url ?? '';
  };

  const openPage = async (url: string): Promise<boolean> => {
    const label = job.title || personName(freelancer);
    try {
      return await pay.openGateway(url, { amount: bid_amount, label, paidId: `hire/${job.id}` });
    } catch {
      setError(t('تعذّر فتح بوّابة الدفع.', 'Could not open the payment gateway.'));
      return false;
    }
  };

  const hire = async () => {
    if (!pay.ready) return;
    if (wallet.ask && !asksForWallet) return setAsksForWallet(true);
    let opened = false;
    const work = async () => {
      const url = await askForPage();
      if (url) opened = await openPage(url);
      else
        setError(
          t('لم نتلقَّ رابط دفع. حاول مرّة أخرى.', 'No payment link was returned. Please try again.'),
        );
    };
    // Of all the offers for a project only one is taken, and paid for.
    await run(work, undefined, () => isSurelyUnpaid(`hire/${job.id}`, onInitiated));
    if (opened) onInitiated();
    else setAsksForWallet(false);
  };

  return { busy, error, hire, asksForWallet, leaveWalletStep: () => setAsksForWallet(false) };
}
