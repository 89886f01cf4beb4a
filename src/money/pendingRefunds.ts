import { api, bodyOf } from '@/core/api/client';
import { path } from '@/core/api/path';
import { sendAndLook } from '@/core/reads/sendOnce';
import { changeRead } from '@/core/reads/serverRead';
import { asciiDigitsOnly, toAsciiDigits } from '@/core/words';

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

const refundDetails = (refundId: string) => bodyOf(api.get<RefundDetails>(refundAddress(refundId)));

export async function refundStage(refundId: string): Promise<RefundStage> {
  const { state, destination } = await refundDetails(refundId);
  if (state === 'closed') return 'closed';
  return destination ? 'done' : 'asked';
}

/** A phone's, without the nought or the country's code before them. */
const LOCAL_DIGITS = 10;

/** By all digits that are shown up to its end: a corrected number may differ in the middle alone. */
function isSameNumber(held: string, sent: string): boolean {
  const [shown] = /\d+$/.exec(toAsciiDigits(held).replace(/[\s-]/g, '')) ?? [];
  return shown !== undefined && asciiDigitsOnly(sent).endsWith(shown.slice(-LOCAL_DIGITS));
}

/** Where the answer is lost, the server is asked whether it has this number. */
export const sendDestination = (
  refundId: string,
  body: { destination: string; holder_name: string },
) =>
  sendAndLook(
    `refund-details/${refundId}`,
    () => bodyOf(api.post(refundAddress(refundId), body)),
    () => refundDetails(refundId),
    ({ destination }) => Boolean(destination && isSameNumber(destination, body.destination)),
  );

/** Whoever has answered in one place is asked in no other. */
export function noteRefundAnswered(refundId: string): void {
  changeRead<PendingRefund[]>(PENDING_REFUNDS_READ, (held) =>
    held.filter(({ refund_id }) => refund_id !== refundId),
  );
}
