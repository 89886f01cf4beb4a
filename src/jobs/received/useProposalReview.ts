import { proposalsApi } from '@/core/api/proposalsApi';
import type { Proposal } from '@/core/records/projects';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { isConfirmed } from '@/ui/isConfirmed';
import { useToldAction } from '@/ui/useToldAction';
import { useProposal } from '../proposalRead';
import { showInReceived } from './receivedProposals';

/** A proposal that its buyer reads, and the answers that leave the money aside. */
export function useProposalReview(known: Proposal, onAnswered: () => void) {
  const { id, job } = known;
  // Its seller may change it or take it back meanwhile: the list behind says the same.
  const read = useProposal(id, known, (now) => showInReceived(job.id, now));
  const { value: proposal = known, write } = read;
  const rejecting = useToldAction(t('تعذّر تنفيذ الإجراء', 'Could not complete the action'));
  const asking = useToldAction(
    t('تعذّر إرسال الطلب', 'Could not send the request'),
    undefined,
    true,
  );

  const reject = async () => {
    const done = await rejecting.run(
      () =>
        write(() => proposalsApi.respond(id, 'rejected'), {
          show: (held) => ({ ...held, status: 'rejected' }),
          isDone: ({ status }) => status === 'rejected',
        }),
      askToReject,
    );
    if (done) onAnswered();
  };

  const askForUpdate = async () => {
    const update_requested_at = new Date().toISOString();
    const done = await asking.run(() =>
      write(() => proposalsApi.requestUpdate(id), {
        show: (held) => ({ ...held, update_requested_at }),
        isDone: (fresh) => Boolean(fresh.update_requested_at),
      }),
    );
    if (done) alert(ASKED);
  };

  return {
    ...read,
    proposal,
    rejecting: rejecting.busy,
    asking: asking.busy,
    reject,
    askForUpdate,
  };
}

const askToReject = () =>
  isConfirmed({
    title: t('رفض عرض السعر هذا؟', 'Reject this proposal?'),
    message: t('سيُبلَّغ البائع بالرفض.', 'The seller will be told.'),
    yes: t('رفض', 'Reject'),
    danger: true,
  });

const ASKED = {
  title: t('أُرسل الطلب', 'Request sent'),
  message: t(
    'سيعدّل البائع السعر أو المدة أو التفاصيل في عرضه، ويصلك إشعار عند التعديل.',
    'The seller is asked to change the price, time or details; you are told when they do.',
  ),
};
