import { useConnectivity } from '@/core/connectivity';
import { useIntentGate } from '@/core/useIntentGate';
import { useActiveOrders, useHomeSummary, useSellerBalance } from './ownAffairs';
import { isQuietDay, lacksServices } from './sellerDay';

/** What the seller's part of the home page depends on, as far as the server has said. */
export function useSellerDay() {
  const gate = useIntentGate();
  const offline = useConnectivity((state) => state.offline);
  const orders = useActiveOrders(true);
  const summary = useHomeSummary();
  const balance = useSellerBalance();
  return {
    balance,
    isNew: lacksServices(gate),
    isNewKnown: gate !== null || offline,
    quiet: isQuietDay({ orders: orders.value, summary: summary.value, balance: balance.value }),
    quietKnown: orders.settled && summary.settled && balance.settled,
  };
}
