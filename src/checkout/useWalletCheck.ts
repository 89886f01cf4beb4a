import { useEffect, useState } from 'react';
import { paymentsApi } from '@/core/api/paymentsApi';

export type WalletContext = 'service_order' | 'hire';

const USUAL_HOLD_MINUTES = 60;

/** Whether to ask the buyer for a way to pay first; the server is asked each time `enabled` turns true. */
export function useWalletCheck(context: WalletContext, enabled: boolean) {
  const [ask, setAsk] = useState(false);
  const [holdMinutes, setHoldMinutes] = useState(USUAL_HOLD_MINUTES);

  useEffect(() => {
    if (!enabled) return;
    let awaited = true;
    paymentsApi.walletCheck().then(
      (answer) => {
        if (!awaited) return;
        setAsk(Boolean(answer?.ask));
        if (typeof answer?.hold_minutes === 'number') setHoldMinutes(answer.hold_minutes);
      },
      () => awaited && setAsk(false),
    );
    return () => {
      awaited = false;
    };
  }, [enabled]);

  const answer = (hasWallet: boolean) => {
    if (hasWallet) setAsk(false);
    paymentsApi.answerWalletCheck(hasWallet, context).catch(() => {});
  };
  return { ask, holdMinutes, answer };
}
