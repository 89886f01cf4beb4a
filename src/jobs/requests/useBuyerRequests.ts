import { buyerRequestsApi } from '@/core/api/buyerRequestsApi';
import { unlessGone } from '@/core/api/errorBody';
import { changeRead, useServerRead } from '@/core/reads/serverRead';
import type { BuyerRequest } from '@/core/records/projects';
import { t } from '@/core/words';
import { isConfirmed } from '@/ui/isConfirmed';
import { doAndTell } from '@/ui/tellDone';
import { useSingleRuns } from '@/ui/useSingleRun';

const MY_REQUESTS = 'buyer-requests/mine';

/** The person's own requests for offers, from before there were projects. */
export function useBuyerRequests() {
  const { value, write, ...list } = useServerRead<BuyerRequest[]>(MY_REQUESTS, {
    ask: buyerRequestsApi.myRequests,
  });
  const [cancelling, run] = useSingleRuns();

  const cancel = ({ id }: BuyerRequest) =>
    run(
      id,
      () =>
        cancelRequest(id, (send) =>
          write(send, {
            show: (held) => held.map((one) => (one.id === id ? { ...one, ...CANCELLED } : one)),
            isDone: (fresh) => fresh.find((one) => one.id === id)?.status === 'cancelled',
          }),
        ),
      askToCancel,
    );

  return { ...list, requests: value, cancelling, cancel };
}

const CANCELLED = { status: 'cancelled' } as const satisfies Partial<BuyerRequest>;

/** What its own page did to a request, the remembered list shows as well. */
export function showInMyRequests(request: BuyerRequest): void {
  changeRead<BuyerRequest[]>(MY_REQUESTS, (held) =>
    held.map((one) => (one.id === request.id ? { ...one, ...request } : one)),
  );
}

/** Cancels, and says why when it could not be done; `write` shows it where it is read. */
export async function cancelRequest(
  id: string,
  write: (send: () => Promise<void>) => Promise<unknown>,
): Promise<void> {
  await doAndTell(t('تعذّر الإلغاء', 'Could not cancel'), async () => {
    await write(() => buyerRequestsApi.cancelRequest(id).catch(unlessGone));
  });
}

export const askToCancel = () =>
  isConfirmed({
    title: t('إلغاء الطلب؟', 'Cancel this request?'),
    message: t(
      'سيتوقف استقبال العروض، وسيُبلَّغ البائعون الذين أرسلوا عروضاً.',
      'It stops taking offers, and sellers who already sent one are told.',
    ),
    no: t('تراجع', 'Keep it'),
    yes: t('إلغاء الطلب', 'Cancel request'),
    danger: true,
  });
