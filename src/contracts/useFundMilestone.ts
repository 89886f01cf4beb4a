import { usePaySheet } from '@/checkout/usePaySheet';
import { contractsApi } from '@/core/api/contractsApi';
import { sessionNumber } from '@/core/personalMemory';
import type { Contract, Milestone } from '@/core/records/projects';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { useSilentAction } from '@/ui/useAction';
import { reloadContract } from './contractRead';
import { milestonePaidId } from './milestonePayments';

type Funding = {
  contract: Contract;
  visible: boolean;
  milestone: Milestone | undefined;
  /** The milestone is paid, or its payment page is open. */
  onClose: () => void;
  /** There is a payment under way now. */
  onBegun: () => void;
};

/** Pays one milestone into escrow. */
export function useFundMilestone({ contract, visible, milestone, onClose, onBegun }: Funding) {
  const pay = usePaySheet(visible, 'milestone');
  const { busy, error, setError, run } = useSilentAction();

  const fund = async () => {
    if (!milestone) return;
    const { id, amount, title } = milestone;
    const subject = { kind: 'contract', id: contract.id } as const;
    const askForPage = async () => {
      const session = sessionNumber();
      const answer = await contractsApi.fundMilestone(id, pay.method);
      if (session !== sessionNumber()) return;
      if (answer.payment_redirect_url) onBegun();
      else if (answer.already_paid) {
        alert({
          title: t('تم استلام الدفعة', 'Payment received'),
          message: t(
            'تم استلام دفعتك لهذه المرحلة.',
            'Your payment for this milestone was received.',
          ),
        });
        onClose();
        return;
      }
      return { ...answer, ref: id };
    };
    await run(async () => {
      const paidId = milestonePaidId(contract, milestone);
      const purchase = { paidId, amount, label: title, subject };
      if (await pay.goToPage(purchase, askForPage)) onClose();
    });
    // Also after a refusal, or without an answer: a payment may be under way all the same.
    reloadContract(contract.id);
  };

  return {
    pay,
    busy,
    error,
    fund,
    /** The next time the sheet may be another milestone's, of which the error says nothing. */
    close() {
      setError(null);
      onClose();
    },
  };
}
