import { api, bodyOf } from '@/core/api/client';
import { isRefusal } from '@/core/api/errorBody';
import { path } from '@/core/api/path';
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

/** What comes last counts: where the answer is lost, it can be sent again, and corrected. */
export function sendDestination(
  refundId: string,
  body: { destination: string; holder_name: string },
): Promise<void> {
  let wasLost = false;
  return sendUntilHeard(async () => {
    try {
      await api.post(refundAddress(refundId), body);
    } catch (failure) {
      // Whoever took it the first time may refuse to take it again.
      const isTaken = wasLost && isRefusal(failure) && (await refundStage(refundId)) !== 'asked';
      wasLost = true;
      if (!isTaken) throw failure;
    }
  });
}

/** Whoever has answered in one place is asked in no other. */
export function noteRefundAnswered(refundId: string): void {
  changeRead<PendingRefund[]>(PENDING_REFUNDS_READ, (held) =>
    held.filter(({ refund_id }) => refund_id !== refundId),
  );
}
