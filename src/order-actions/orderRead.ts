import { servicesApi } from '@/core/api/servicesApi';
import { rememberLastKnown } from '@/core/live/lastKnown';
import { orderKey } from '@/core/orders/orderMemory';
import { noteOrderList } from '@/core/orders/orderStatus';
import { sessionNumber } from '@/core/personalMemory';
import { reloadReads, type ServerRead, useServerRead, writeRead } from '@/core/reads/serverRead';
import type { OrderUpdate, ServiceOrder } from '@/core/records/orders';
import { mergeOrderUpdate } from './orderUpdate';

/**
 * One order, shared by its page and all the sheets that act on it.
 *
 * - `useOrder(id)` reads it. Null: there is none such.
 * - `useOrderPart(id, 'dispute', wanted, ask)` reads what hangs on it: each load of the order asks
 *   for its parts, too, and one that fails leaves what was shown.
 * - `actOnOrder(id, …)` sends an action once, for a sheet:
 *
 *       const { busy, error, run } = useAction();
 *       const send = async () => {
 *         const done = await run(() =>
 *           actOnOrder(order.id, () => servicesApi.requestRevision(order.id, note), {
 *             isDone: ({ status }) => status === 'revision_requested',
 *           }),
 *         );
 *         if (done) onClose();
 *       };
 *
 *   The page below follows by itself. When the answer was lost, a fresh load decides by `isDone`
 *   whether it was done all the same.
 */

const partKey = (id: string, name = '') => `${orderKey(id)}/${name}`;

async function askOrder(id: string, held: Held): Promise<ServiceOrder | null> {
  const session = sessionNumber();
  const { order, buying, selling } = await servicesApi.findMyOrder(id);
  if (buying) noteOrderList(false, buying, session);
  if (selling) noteOrderList(true, selling, session);
  // Answers about its parts may have been on their way already.
  if (held && held.status !== order?.status) reloadReads(partKey(id));
  return order;
}

type Held = ServiceOrder | null | undefined;
type OnOrder = (order: ServiceOrder | null) => void;

const reading = (id: string) => ({ ask: (held: Held) => askOrder(id, held) });

export function useOrder(id: string, onChange?: OnOrder): ServerRead<ServiceOrder | null> {
  const read = useServerRead(orderKey(id), { ...reading(id), onChange });
  const refresh = () => {
    read.refresh();
    reloadReads(partKey(id));
  };
  return { ...read, refresh };
}

/** So that its page, opened from a list, shows it at once. */
export function rememberOrder(order: ServiceOrder): void {
  rememberLastKnown(orderKey(order.id), order);
}

/** News of an order: it and all its parts are asked for again, without a sign of it. */
export function reloadOrder(id: string): void {
  reloadReads(orderKey(id));
}

/** Null while it is not wanted. */
export function useOrderPartRead<T>(
  id: string,
  name: string,
  wanted: boolean,
  ask: () => Promise<T>,
): ServerRead<T | null> {
  const key = partKey(id, wanted ? name : 'nothing');
  return useServerRead<T | null>(key, { ask: async () => (wanted ? ask() : null) });
}

/** Undefined until it is known, null while it is not wanted. */
export function useOrderPart<T>(
  id: string,
  name: string,
  wanted: boolean,
  ask: () => Promise<T>,
): T | null | undefined {
  return useOrderPartRead(id, name, wanted, ask).value;
}

type OrderAction<A> = {
  /** Whether a fresh order shows that the action was done. */
  isDone: (fresh: ServiceOrder, failure: unknown) => boolean;
  /** For actions that don't answer with the order after them. */
  show?: (held: ServiceOrder, answer?: A) => ServiceOrder;
};

/** Undefined: done, but the answer was lost. */
export async function actOnOrder<A>(
  id: string,
  send: () => Promise<A>,
  { isDone, show }: OrderAction<A>,
): Promise<A | undefined> {
  try {
    const { answer } = await writeRead<ServiceOrder | null, A>(orderKey(id), reading(id), send, {
      show: (held, answer) => {
        if (held && show) return show(held, answer);
        return isOrder(answer, id) ? mergeOrderUpdate(held, answer) : held;
      },
      isDone: (fresh, failure) => fresh !== null && isDone(fresh, failure),
    });
    return answer;
  } finally {
    reloadOrder(id);
  }
}

function isOrder(answer: unknown, id: string): answer is OrderUpdate {
  return typeof answer === 'object' && answer !== null && 'id' in answer && answer.id === id;
}
