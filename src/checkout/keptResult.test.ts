import { forgetUnsentWork } from '@/core/personalMemory';
import { useAuthStore } from '@/core/session/authStore';
import './keptResult';

const result = { kind: 'payment_result', status: 'success', orderId: 'tip-12345678' } as const;
const service = { kind: 'service_detail', slug: 'logo' } as const;

test('a result that waits for its buyer is gone when somebody else signs in', async () => {
  useAuthStore.setState({ pendingDeepLink: result, deferredDeepLink: result });
  await forgetUnsentWork();
  expect(useAuthStore.getState()).toMatchObject({ pendingDeepLink: null, deferredDeepLink: null });

  useAuthStore.setState({ pendingDeepLink: null, deferredDeepLink: service });
  await forgetUnsentWork();
  expect(useAuthStore.getState().deferredDeepLink).toBe(service);
});
