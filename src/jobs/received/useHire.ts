import { useState } from 'react';
import { hirePaidId } from '@/checkout/begunPayments';
import type { usePaySheet } from '@/checkout/usePaySheet';
import type { useWalletCheck } from '@/checkout/useWalletCheck';
import { errorAnswer } from '@/core/api/errorBody';
import { proposalsApi } from '@/core/api/proposalsApi';
import type { Proposal } from '@/core/records/projects';
import { useSilentAction } from '@/ui/useAction';
import { changeJob } from '../jobRead';
import { personName } from '../personName';
import { useProposal } from '../proposalRead';

/** Servers note a change also where only the buyer did something, such as read the proposal. */
const isSameOffer = (one: Proposal, other: Proposal) => termsOf(one) === termsOf(other);
const termsOf = ({ bid_amount, estimated_duration, cover_letter, attachments }: Proposal) =>
  JSON.stringify([bid_amount, estimated_duration ?? null, cover_letter, attachments ?? []]);

export type HireProps = {
  proposal: Proposal;
  pay: ReturnType<typeof usePaySheet>;
  wallet: ReturnType<typeof useWalletCheck>;
  /** The buyer is on the payment page. */
  onInitiated: () => void;
};

/** From an offer to its payment page. Nobody is hired here: the server does it when the money arrives. */
export function useHire({ proposal: latest, pay, wallet, onInitiated }: HireProps) {
  const { busy, error, run } = useSilentAction();
  // The buyer hires for what they have seen. Where the seller has changed it since, the server refuses
  // and says so, and only then does the new offer show: null stands for the latest.
  const [seen, setSeen] = useState<Proposal | null>(latest);
  const proposal = seen && !isSameOffer(seen, latest) ? seen : latest;
  const { id, bid_amount, updated_at, job, freelancer } = proposal;
  // Whatever it refuses, the server is asked for the offer as it is now.
  const { write } = useProposal(id, latest);
  const [asksForWallet, setAsksForWallet] = useState(false);

  const askForPage = async () => {
    const send = () =>
      proposalsApi.hire(id, {
        provider: pay.method,
        expectedAmount: bid_amount,
        expectedUpdatedAt: updated_at,
      });
    const answer = await write(send, { show: (held) => held }).catch((failure: unknown) => {
      if (errorAnswer(failure)?.status === 409) setSeen(null);
      throw failure;
    });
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
    setSeen(proposal);
    const label = job.title || personName(freelancer);
    let isPaying = false;
    await run(async () => {
      const purchase = { paidId: hirePaidId(job.id), amount: bid_amount, label };
      isPaying = await pay.goToPage(purchase, askForPage);
    });
    if (isPaying) onInitiated();
    else setAsksForWallet(false);
  };

  return {
    proposal,
    busy,
    error,
    hire,
    asksForWallet,
    leaveWalletStep: () => setAsksForWallet(false),
  };
}
