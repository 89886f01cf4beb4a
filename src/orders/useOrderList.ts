import { useState } from 'react';
import { servicesApi } from '@/core/api/servicesApi';
import {
  canShowSales,
  defaultOrderSide,
  noteOrderList,
  type OrderSide,
} from '@/core/orders/orderStatus';
import { sessionNumber } from '@/core/personalMemory';
import { changeRead } from '@/core/reads/serverRead';
import type { ServiceOrder } from '@/core/records/orders';
import { type ActiveMode, defaultModeFor, useActiveMode } from '@/core/session/activeMode';
import { useAuthStore } from '@/core/session/authStore';
import { type RowsPage, usePagedRows } from '@/ui/lists/usePagedRows';

const listKey = (side: OrderSide) => `orders/${side}`;

/** Which side of a person's orders is shown: the one of their mode, until they choose. */
export function useOrderSide(restored: { side: OrderSide } | null, mode: ActiveMode) {
  const [chosen, setChosen] = useState(() => ({
    mode,
    side: restored?.side ?? defaultOrderSide(mode),
  }));
  let shown = chosen;
  if (chosen.mode !== mode) {
    shown = { mode, side: defaultOrderSide(mode) };
    setChosen(shown);
  }
  return [shown.side, (side: OrderSide) => setChosen({ mode, side })] as const;
}

export function useOrdersMode() {
  const user = useAuthStore((state) => state.user);
  const [mode] = useActiveMode(defaultModeFor(user));
  return { mode, hasSales: canShowSales(user, mode) };
}

/** One side of the person's orders, kept up to date. */
export function useOrderList(side: OrderSide) {
  const list = usePagedRows<ServiceOrder>(listKey(side), async ({ limit, offset }) => {
    const session = sessionNumber();
    const page = await servicesApi.listMyOrdersPage(side, limit, offset);
    const isWhole = offset === 0 && page.rows.length >= page.total;
    if (isWhole) noteOrderList(side === 'selling', page.rows, session);
    return page;
  });
  return list;
}

/** An order's page knows more than the lists: they follow it, remembered ones too. */
export function showInLists(order: ServiceOrder): void {
  const update = (held: RowsPage<ServiceOrder>) =>
    held.rows.some(({ id }) => id === order.id)
      ? { ...held, rows: held.rows.map((row) => (row.id === order.id ? order : row)) }
      : held;
  for (const side of ['buying', 'selling'] as const) {
    changeRead(listKey(side), update, { isNews: true });
  }
}
