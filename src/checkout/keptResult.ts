import { useEffect } from 'react';
import type { DeepLink } from '@/core/deepLinks';
import { onOwnerGone } from '@/core/personalMemory';
import { useAuthStore } from '@/core/session/authStore';
import { deviceValue } from '@/device/deviceValue';
import type { PaymentResultLink } from './gatewayLinks';
import type { PaymentVerdict } from './paymentConfirmation';

const KEPT_MS = 14 * 60 * 1000;

type KeptResult = { link: PaymentResultLink; userId: string; at: number };

const kept = deviceValue<Partial<KeptResult>>('nuvel:open-payment-result', JSON.parse);

/** Keeps a result that is not certain yet, should the app end before its buyer has left it. */
export function useKeptResult(
  link: PaymentResultLink,
  userId: string | undefined,
  verdict: PaymentVerdict,
): void {
  const isOpen = verdict === 'verifying' || verdict === 'pending_confirmation';
  useEffect(() => {
    if (!isOpen || !userId) return;
    void kept.write({ link, userId, at: Date.now() });
    return () => void kept.forget();
  }, [isOpen, userId, link]);
}

// The server tells nobody else of the payment: the next person would wait for nothing.
onOwnerGone(() => {
  const isResult = (link: DeepLink | null) => link?.kind === 'payment_result';
  useAuthStore.setState(({ pendingDeepLink, deferredDeepLink }) => ({
    ...(isResult(pendingDeepLink) && { pendingDeepLink: null }),
    ...(isResult(deferredDeepLink) && { deferredDeepLink: null }),
  }));
});

/** Shows the result that the app ended with; a link that started the app goes first. */
export async function restoreResult(userId: string | undefined): Promise<void> {
  if (!userId) return;
  const result = await kept.read();
  if (!result) return;
  const { user, pendingDeepLink, setPendingDeepLink } = useAuthStore.getState();
  const age = Date.now() - Number(result.at);
  const isWanted = result.userId === userId && user?.id === userId && age >= 0 && age < KEPT_MS;
  if (!isWanted || result.link?.kind !== 'payment_result') await kept.forget();
  else if (!pendingDeepLink) setPendingDeepLink(result.link);
}
