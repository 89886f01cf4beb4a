import { isSurelyUnpaid } from '@/checkout/begunPayments';
import { usePaySheet } from '@/checkout/usePaySheet';
import { contractsApi } from '@/core/api/contractsApi';
import { sessionNumber } from '@/core/personalMemory';
import type { Milestone } from '@/core/records/projects';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { useSilentAction } from '@/ui/useAction';
import { reloadContract } from './contractRead';

type Funding = {
  contractId: string;
  visible: boolean;
  milestone: Milestone | undefined;
  /** The milestone is paid, or its payment page is open. */
  onClose: () => void;
  /** There is a payment under way now. */
  onBegun: () => void;
};

/** Pays one milestone into escrow. */
export function useFundMilestone({ contractId, visible, milestone, onClose, onBegun }: Funding) {
  const pay = usePaySheet(visible, 'milestone');
  const { busy, error, setError, run } = useSilentAction();

  const openPage = async (url: string, { id, amount, title }: Milestone) => {
    const subject = { kind: 'contract', id: contractId } as const;
    const meta = { amount, label: title, subject, paidId: `milestone/${id}` };
    try {
      if (await pay.openGateway(url, meta)) onClose();
    } catch {
      setError(t('تعذّر فتح بوّابة الدفع.', 'Could not open the payment gateway.'));
    }
  };

  const fund = async () => {
    if (!milestone) return;
    const session = sessionNumber();
    const work = async () => {
      const { payment_redirect_url: url, already_paid: isPaid } = await pay.send(() =>
        contractsApi.fundMilestone(milestone.id, pay.method),
      );
      if (session !== sessionNumber()) return;
      if (url) {
        onBegun();
        await openPage(url, milestone);
      } else if (isPaid) {
        alert({
          title: t('تم استلام الدفعة', 'Payment received'),
          message: t(
            'تم استلام دفعتك لهذه المرحلة.',
            'Your payment for this milestone was received.',
          ),
        });
        onClose();
      } else {
        setError(
          t('لم نتلقَّ رابط دفع. حاول مرّة أخرى.', 'No payment link was returned. Please try again.'),
        );
      }
    };
    await run(work, undefined, () => isSurelyUnpaid(`milestone/${milestone.id}`, onClose));
    // Also after a refusal, or without an answer: a payment may be under way all the same.
    reloadContract(contractId);
  };

  return { pay, busy, error, fund };
}
