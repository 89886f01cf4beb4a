import { useEffect } from 'react';
import type { DeepLink } from '@/core/deepLinks';
import { onOwnerGone } from '@/core/personalMemory';
import { useAuthStore } from '@/core/session/authStore';
import { getItem, removeItem, setItem } from '@/device/keyValue';
import type { PaymentResultLink } from './gatewayLinks';
import type { PaymentVerdict } from './paymentConfirmation';

const KEPT_RESULT_KEY = 'nuvel:open-payment-result';
const KEPT_MS = 14 * 60 * 1000;

type KeptResult = { link: PaymentResultLink; userId: string; at: number };

const forget = () => removeItem(KEPT_RESULT_KEY).catch(() => {});

/** Keeps a result that is not certain yet, should the app end before its buyer has left it. */
export function useKeptResult(
  link: PaymentResultLink,
  userId: string | undefined,
  verdict: PaymentVerdict,
): void {
  const isOpen = verdict === 'verifying' || verdict === 'pending_confirmation';
  useEffect(() => {
    if (!isOpen || !userId) return;
    const kept: KeptResult = { link, userId, at: Date.now() };
    setItem(KEPT_RESULT_KEY, JSON.stringify(kept)).catch(() => {});
    return () => {
      void forget();
    };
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
  const kept = await readKept();
  if (!kept) return;
  const { user, pendingDeepLink, setPendingDeepLink } = useAuthStore.getState();
  const age = Date.now() - Number(kept.at);
  const isWanted = kept.userId === userId && user?.id === userId && age >= 0 && age < KEPT_MS;
  if (!isWanted || kept.link?.kind !== 'payment_result') await forget();
  else if (!pendingDeepLink) setPendingDeepLink(kept.link);
}

async function readKept(): Promise<Partial<KeptResult> | null> {
  try {
    return JSON.parse((await getItem(KEPT_RESULT_KEY)) ?? 'null');
  } catch {
    return null;
  }
}
