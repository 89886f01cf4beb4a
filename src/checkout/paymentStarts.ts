import { create } from 'zustand';

/** Orders whose payment page is on its way. */
const usePaymentStarts = create<{ ids: readonly string[] }>()(() => ({ ids: [] }));

export const usePaymentStarting = (orderId: string | undefined) =>
  usePaymentStarts(({ ids }) => ids.some((id) => id === orderId));

/** One page for an order: a second press does nothing, whichever screen it comes from. */
export async function startPayment(orderId: string, start: () => Promise<void>): Promise<void> {
  if (usePaymentStarts.getState().ids.includes(orderId)) return;
  usePaymentStarts.setState(({ ids }) => ({ ids: [...ids, orderId] }));
  await start().finally(() =>
    usePaymentStarts.setState(({ ids }) => ({ ids: ids.filter((id) => id !== orderId) })),
  );
}
