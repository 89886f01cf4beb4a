import { useEffect, useState } from 'react';
import { api } from '@/core/api/client';
import type { AvailableMethods } from './checkoutMethods';
import { setCheckoutInAppEnabled, setQiSdkAllowed } from './gatewayCheckout';

const NONE: AvailableMethods = { qi_card: false, zain_cash: false, switch: false, fib: false };

export type CheckoutCapabilities = ReturnType<typeof useCheckoutCapabilities>;

/** What the server accepts as payment now; asked each time `enabled` turns true, and by `retry`. */
export function useCheckoutCapabilities(enabled = true) {
  const [available, setAvailable] = useState(NONE);
  const [progress, setProgress] = useState<'loading' | 'done' | 'failed'>('loading');
  const [attempt, setAttempt] = useState(0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each further attempt asks again
  useEffect(() => {
    setProgress('loading');
    if (!enabled) return;
    let awaited = true;
    readCapabilities().then(
      ({ available, inApp, wallet }) => {
        if (!awaited) return;
        setAvailable(available);
        setCheckoutInAppEnabled(inApp);
        setQiSdkAllowed(wallet);
        setProgress('done');
      },
      () => {
        if (!awaited) return;
        setAvailable(NONE);
        setProgress('failed');
      },
    );
    return () => {
      awaited = false;
    };
  }, [enabled, attempt]);

  return {
    available,
    loading: progress === 'loading',
    failed: progress === 'failed',
    retry: () => setAttempt((count) => count + 1),
  };
}

async function readCapabilities() {
  const { data } = await api.get<Record<string, unknown>>('/payments/checkout-capabilities');
  if (!data) throw new Error('The answer about payment methods was empty');
  // Only a plain yes counts where money is concerned.
  const available: AvailableMethods = {
    qi_card: data.qi_card === true,
    zain_cash: data.zain_cash === true,
    switch: data.switch === true,
    fib: data.fib === true,
  };
  return {
    available,
    /** The payment page may open inside the app. */
    inApp: data.checkout_in_app !== false,
    /** The SuperQi wallet may take over a Qi Card payment. */
    wallet: data.qi_card_sdk === true,
  };
}
