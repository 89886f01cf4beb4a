import { useEffect } from 'react';
import { useAuthStore } from '@/core/session/authStore';
import { recallBegunPayments } from './begunPayments';
import { CheckoutModal } from './CheckoutModal';
import {
  rememberOpenCheckout,
  restoreGatewayCheckout,
  useGatewayCheckout,
} from './gatewayCheckout';
import { restoreResult } from './keptResult';

/** Shows the payment page while one is open, and brings back the page or result that the app ended with. */
export function GatewayCheckoutSheet() {
  const { url, meta, session } = useGatewayCheckout();
  const userId = useAuthStore(({ user }) => user?.id);

  useEffect(() => {
    void recallBegunPayments();
    void restoreGatewayCheckout(userId);
    void restoreResult(userId);
  }, [userId]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each opening is noted, also of the same address
  useEffect(() => {
    if (url && userId) void rememberOpenCheckout(userId);
  }, [url, session]);

  return url && <CheckoutModal key={session} initialUrl={url} meta={meta} />;
}
