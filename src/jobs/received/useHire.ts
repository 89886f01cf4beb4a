import { useState } from 'react';
import type { usePaySheet } from '@/checkout/usePaySheet';
import type { useWalletCheck } from '@/checkout/useWalletCheck';
import { proposalsApi } from '@/core/api/proposalsApi';
import type { Proposal } from '@/core/records/projects';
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
  const { busy, error, run } = useSilentAction();

  const askForPage = async () => {
    const send = () =>
      proposalsApi.hire(id, {
        provider: pay.method,
        expectedAmount: bid_amount,
        expectedUpdatedAt: updated_at,
      });
    const answer = await write(send, { show: (held) => held });
    changeJob(job.id, (held) => ({
      ...held,
      status: 'in_progress',
      awaiting_first_payment: true,
    }));
    return answer;
  };

  const hire = async () => {
    if (!pay.ready) return;
    if (wallet.ask && !asksForWallet) return setAsksForWallet(true);
    const label = job.title || personName(freelancer);
    let isPaying = false;
    await run(async () => {
      // Of all the offers for a project only one is taken, and paid for.
      const purchase = { paidId: `hire/${job.id}`, amount: bid_amount, label };
      isPaying = await pay.goToPage(purchase, askForPage);
    });
    if (isPaying) onInitiated();
    else setAsksForWallet(false);
  };

  return { busy, error, hire, asksForWallet, leaveWalletStep: () => setAsksForWallet(false) };
}
