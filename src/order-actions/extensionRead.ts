import { type ExtensionState, servicesApi } from '@/core/api/servicesApi';
import {
  EXTENSION_MAX_DAYS,
  EXTENSION_MIN_DAYS,
  extensionDayOptions,
} from '@/core/orders/extensionRules';
import { isInWork } from '@/core/orders/orderStatus';
import { unlessRefused } from '@/core/reads/sendOnce';
import type { ExtensionRequest, ServiceOrder } from '@/core/records/orders';
import { reloadOrder, useOrderPartRead } from './orderRead';

/** Only while the work goes on, towards a date, can there be talk of more time. */
export function extensionActive({
  status,
  due_date,
}: Pick<ServiceOrder, 'status' | 'due_date'>): boolean {
  return isInWork(status) && Boolean(due_date);
}

const USUAL_DAYS = 2;

/** The numbers of days to choose from, and the one that is chosen at first. */
export function extensionChoice({
  min_days,
  max_days,
}: Pick<ExtensionState, 'min_days' | 'max_days'>): { options: number[]; first: number } {
  const min = min_days ?? EXTENSION_MIN_DAYS;
  const max = max_days ?? EXTENSION_MAX_DAYS;
  return {
    options: extensionDayOptions(min, max),
    first: Math.min(max, Math.max(min, USUAL_DAYS)),
  };
}

/** An order's request for more time, and what each side can do about it. */
export function useExtension(order: ServiceOrder) {
  const { id } = order;
  const { value, write } = useOrderPartRead(id, 'extension', extensionActive(order), () =>
    servicesApi.getExtension(id),
  );

  /** The order itself changes, too. */
  const sendThenReload = (
    send: () => Promise<unknown>,
    how: Parameters<typeof write<unknown>>[1],
  ) => write(send, how).finally(() => reloadOrder(id));

  return {
    state: value ?? null,
    request: (days: number, reason: string) =>
      sendThenReload(() => servicesApi.requestExtension(id, days, reason), {
        // The request itself comes with the next load.
        show: (held) => held && { ...held, can_request: false },
        isDone: unlessRefused((fresh) => Boolean(fresh?.open)),
      }),
    answer: (request: ExtensionRequest, accept: boolean) =>
      sendThenReload(() => servicesApi.respondExtension(id, request.id, accept), {
        show: (held) => held && { ...held, open: null },
        isDone: (fresh) => fresh !== null && isAnswered(fresh, request, accept),
      }),
  };
}

export type Extension = ReturnType<typeof useExtension>;

/** A lapsed request is gone as well, but leaves the date as it was. */
function isAnswered(
  { open, due_date }: ExtensionState,
  request: ExtensionRequest,
  accept: boolean,
): boolean {
  const moved = Date.parse(due_date ?? '') === Date.parse(request.new_due_date);
  return open?.id !== request.id && moved === accept;
}
