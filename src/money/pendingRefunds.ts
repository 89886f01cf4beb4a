import { api, bodyOf } from '@/core/api/client';
import { isRefusal } from '@/core/api/errorBody';
import { path } from '@/core/api/path';
import { onOwnerGone } from '@/core/personalMemory';
import { sendUntilHeard } from '@/core/reads/sendOnce';
import { changeRead } from '@/core/reads/serverRead';

/** Money that can't go back the way it came, until its owner has said where to send it. */
export type PendingRefund = { refund_id: string; amount: number };

type RefundDetails = { state?: string; destination?: string | null };
export type RefundStage = 'asked' | 'done' | 'closed';

export const PENDING_REFUNDS_READ = 'home.pending-refunds';

const refundAddress = (refundId: string) => path`/payments/refund-details/${refundId}`;

export async function pendingRefunds(): Promise<PendingRefund[]> {
  const { data } = await api.get<unknown>('/payments/refund-details/pending');
  return Array.isArray(data) ? data : [];
}

export async function refundStage(refundId: string): Promise<RefundStage> {
  const { state, destination } = await bodyOf(api.get<RefundDetails>(refundAddress(refundId)));
  if (state === 'closed') return 'closed';
  return destination ? 'done' : 'asked';
}

type Destination = { destination: string; holder_name: string };

/** By refund, what was sent without an answer: the server may have any of it. */
const unheard = new Map<string, Destination[]>();
onOwnerGone(() => unheard.clear());

/** Whether a number that the server has can only be this one, and none from before it was corrected. */
export const isLatest = (refundId: string, { destination, holder_name }: Destination): boolean =>
  (unheard.get(refundId) ?? []).every(
    (sent) => sent.destination === destination && sent.holder_name === holder_name,
  );

/** What comes last counts: where the answer is lost, it can be sent again, and corrected. */
export async function sendDestination(refundId: string, body: Destination): Promise<void> {
  await sendUntilHeard(async () => {
    try {
      await api.post(refundAddress(refundId), body);
    } catch (failure) {
      const tries = unheard.get(refundId);
      if (!isRefusal(failure)) unheard.set(refundId, [...(tries ?? []), body]);
      // Whoever took it unheard may refuse to take it again.
      else if (tries && isLatest(refundId, body) && (await refundStage(refundId)) === 'done')
        return;
      throw failure;
    }
  });
  unheard.delete(refundId);
}

/** Whoever has answered in one place is asked in no other. */
export function noteRefundAnswered(refundId: string): void {
  changeRead<PendingRefund[]>(PENDING_REFUNDS_READ, (held) =>
    held.filter(({ refund_id }) => refund_id !== refundId),
  );
}
