import { proposalsApi } from '@/core/api/proposalsApi';
import type { Proposal } from '@/core/records/projects';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { useToldAction } from '@/order-actions/useToldAction';
import { isConfirmed } from '@/orders/orderQuestions';
import { useSingleRun } from '@/ui/useSingleRun';
import { useProposal } from '../proposalRead';
import { showInReceived } from './receivedProposals';

/** A proposal that its buyer reads, and the answers that leave the money aside. */
export function useProposalReview(known: Proposal, onAnswered: () => void) {
  const { id, job } = known;
  const { value: proposal = known, write, ...read } = useProposal(id, known);
  const rejecting = useToldAction(t('تعذّر تنفيذ الإجراء', 'Could not complete the action'));
  const [, runOnce] = useSingleRun();
  const asking = useToldAction(t('تعذّر إرسال الطلب', 'Could not send the request'));

  /** Held from the question on; the sheet looks busy only once something is sent. */
  const reject = () =>
    runOnce(async () => {
      if (!(await isConfirmed(REJECT_QUESTION))) return;
      const done = await rejecting.run(async () => {
        await write(() => proposalsApi.respond(id, 'rejected'), {
          show: (held) => ({ ...held, status: 'rejected' }),
          isDone: ({ status }) => status === 'rejected',
        });
        showInReceived(job.id, { id, status: 'rejected' });
      });
      if (done) onAnswered();
    });

  const askForUpdate = async () => {
    const update_requested_at = new Date().toISOString();
    const done = await asking.run(async () => {
      await write(() => proposalsApi.requestUpdate(id), {
        show: (held) => ({ ...held, update_requested_at }),
        isDone: (fresh) => Boolean(fresh.update_requested_at),
      });
      showInReceived(job.id, { id, update_requested_at });
    });
    if (done) alert(ASKED);
  };

  return { ...read, proposal, busy: rejecting.busy || asking.busy, reject, askForUpdate };
}

const REJECT_QUESTION = {
  title: t('رفض عرض السعر هذا؟', 'Reject this proposal?'),
  message: t('سيُبلَّغ البائع بالرفض.', 'The seller will be told.'),
  no: t('إلغاء', 'Cancel'),
  yes: t('رفض', 'Reject'),
  danger: true,
};

const ASKED = {
  title: t('أُرسل الطلب', 'Request sent'),
  message: t(
    'سيعدّل البائع السعر أو المدة أو التفاصيل في عرضه، ويصلك إشعار عند التعديل.',
    'The seller is asked to change the price, time or details; you are told when they do.',
  ),
};
