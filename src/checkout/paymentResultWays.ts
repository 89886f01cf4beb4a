import { type TabId, useNavStore } from '@/core/navigation';
import { openBrowse, openConversation, openOrderDetail, returnToScreen } from '@/core/openScreen';
import type { PushedScreen } from '@/core/pushedScreens';
import { useAuthStore } from '@/core/session/authStore';
import type { SubjectTarget } from './paymentResultRules';
import type { PaymentResult } from './usePaymentResult';

/** Each of these screens lies on the one before it; what is open already is gone back to. */
function openAll(tab: TabId, ...screens: PushedScreen[]): void {
  const open = screens.findLastIndex((screen) => returnToScreen(screen));
  if (open < 0) useNavStore.getState().setActiveTab(tab);
  const { activeTab, pushScreen } = useNavStore.getState();
  for (const screen of screens.slice(open + 1)) pushScreen(activeTab, screen);
}

function openTarget(target: SubjectTarget): void {
  switch (target.kind) {
    case 'contract_detail':
      openAll('profile', { kind: 'contracts' }, target);
      break;
    case 'order_detail':
      openOrderDetail(target.id);
      break;
    case 'orders':
      // An order that lies open there is another one.
      useNavStore.getState().resetStack('orders');
      openAll('orders');
      break;
    default:
      openAll('profile', { kind: target.kind });
  }
}

function tryAgain({ hire, jobId, target, verdict, outcome, order, orderId }: PaymentResult): void {
  const offerThread = outcome?.offer_conversation_id;
  const slug = order?.service?.slug;
  if (hire === 'not_hired' && jobId) {
    openAll('profile', { kind: 'my_jobs' }, { kind: 'job_proposals', jobId });
  } else if (target) openTarget(target);
  else if (verdict === 'fail' && offerThread) openConversation(offerThread);
  else if (verdict === 'fail' && slug) openAll('browse', { kind: 'service_detail', slug });
  else if (orderId) openOrderDetail(orderId);
  else openBrowse();
}

/** The ways on from a payment's result. Each ends the result; without a session none leads on. */
export function paymentResultWays(result: PaymentResult) {
  const { orderId, target, outcome } = result;
  const leave = (goOn?: () => void) => () => {
    const { isAuthenticated, clearPendingDeepLink } = useAuthStore.getState();
    if (isAuthenticated) goOn?.();
    clearPendingDeepLink();
  };
  const receipt = outcome?.status === 'completed' ? outcome.transaction_id : null;
  const toReceipt: PushedScreen[] = [{ kind: 'earnings' }];
  if (receipt) toReceipt.push({ kind: 'receipt', id: receipt });
  // An order's receipt is known last. Until then its button leads to the list of payments: it stands
  // there from the start, so that no other one moves.
  const isAwaited = orderId !== null && outcome === null;
  return {
    goHome: leave(() => openAll('home')),
    goToOrders: leave(() => (orderId ? openOrderDetail(orderId) : openAll('orders'))),
    goToPaymentSubject: leave(() => openTarget(target ?? { kind: 'earnings' })),
    /** Null: there is no receipt to show. */
    goToReceipt: receipt || isAwaited ? leave(() => openAll('profile', ...toReceipt)) : null,
    goToBrowse: leave(() => openBrowse()),
    goToSupport: leave(() =>
      openAll('profile', { kind: 'contact_support', ...(orderId && { orderId }) }),
    ),
    goToPayments: leave(() => openAll('profile', { kind: 'earnings' })),
    dismiss: leave(),
    tryAgain: leave(() => tryAgain(result)),
  };
}
