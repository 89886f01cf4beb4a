import { useEffect, useReducer, useState } from 'react';
import { api } from '@/core/api/client';
import { onReconnect } from '@/core/connectivity';
import {
  type AvailableMethods,
  CHECKOUT_METHOD_ORDER,
  type CheckoutMethod,
  DEFAULT_CHECKOUT_PROVIDER,
  defaultCheckoutMethod,
} from './checkoutMethods';
import { setCheckoutInAppEnabled, setQiSdkAllowed } from './gatewayCheckout';

export const NO_METHODS: AvailableMethods = {
  qi_card: false,
  zain_cash: false,
  switch: false,
  fib: false,
};

export type CheckoutCapabilities = ReturnType<typeof useCheckoutCapabilities>;

/**
 * What the server accepts as payment now; asked each time `enabled` turns true, by `retry`, and after
 * a failure when the line is back.
 */
export function useCheckoutCapabilities(enabled = true) {
  const [available, setAvailable] = useState(NO_METHODS);
  const [progress, setProgress] = useState<'loading' | 'done' | 'failed'>('loading');
  const [attempt, retry] = useReducer((count: number) => count + 1, 0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each further attempt asks again
  useEffect(() => {
    setProgress('loading');
    if (!enabled) return;
    let awaited = true;
    let stopListening: (() => void) | undefined;
    readCapabilities().then(
      (answer) => {
        if (!awaited) return;
        setAvailable(answer);
        setProgress('done');
      },
      () => {
        if (!awaited) return;
        setAvailable(NO_METHODS);
        setProgress('failed');
        // From now on, and not once that is drawn: the line may be back by then.
        stopListening = onReconnect(retry);
      },
    );
    return () => {
      awaited = false;
      stopListening?.();
    };
  }, [enabled, attempt]);

  return { available, loading: progress === 'loading', failed: progress === 'failed', retry };
}

/** Also sets how the payment page opens. */
export async function readCapabilities(): Promise<AvailableMethods> {
  const { data } = await api.get<Record<string, unknown>>('/payments/checkout-capabilities');
  if (!data) throw new Error('The answer about payment methods was empty');
  setCheckoutInAppEnabled(data.checkout_in_app !== false);
  setQiSdkAllowed(data.qi_card_sdk === true);
  // Only a plain yes counts where money is concerned.
  return {
    qi_card: data.qi_card === true,
    zain_cash: data.zain_cash === true,
    switch: data.switch === true,
    fib: data.fib === true,
  };
}

/**
 * How an order that was left unpaid is to be paid at this moment: by its own method while the server
 * takes it, else by the first that it takes.
 */
export async function methodFor(own: string | null | undefined): Promise<CheckoutMethod> {
  // Where nothing is known, the server judges the order's own method.
  const available = await readCapabilities().catch(() => own && { ...NO_METHODS, [own]: true });
  if (!available) return DEFAULT_CHECKOUT_PROVIDER;
  return (
    CHECKOUT_METHOD_ORDER.find((method) => method === own && available[method]) ??
    defaultCheckoutMethod(available) ??
    DEFAULT_CHECKOUT_PROVIDER
  );
}
