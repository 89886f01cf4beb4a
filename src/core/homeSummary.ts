import { noteWrite } from './readCache';
import type { HomeSummary } from './records/account';
import { changeRead } from './serverRead';

export const HOME_SUMMARY_READ = 'home.summary';

/** Money that has arrived is asked for nowhere, also where the server was asked shortly before. */
export function notePaidOrder(orderId: string): void {
  noteWrite();
  changeRead<HomeSummary>(HOME_SUMMARY_READ, (held) => {
    const unpaid_orders = held.unpaid_orders?.filter(({ id }) => id !== orderId) ?? [];
    return { ...held, unpaid_orders, buying: { awaiting_payment: unpaid_orders.length } };
  });
}
