import { noteWrite } from './reads/readCache';
import { changeRead } from './reads/serverRead';
import type { HomeSummary } from './records/account';

export const HOME_SUMMARY_READ = 'home.summary';

/** Money that has arrived is asked for nowhere, also where the server was asked shortly before. */
export function notePaidOrder(orderId: string): void {
  noteWrite();
  changeRead<HomeSummary>(HOME_SUMMARY_READ, (held) => {
    const unpaid_orders = held.unpaid_orders?.filter(({ id }) => id !== orderId) ?? [];
    return { ...held, unpaid_orders, buying: { awaiting_payment: unpaid_orders.length } };
  });
}
