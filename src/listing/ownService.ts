import { isRefusal, mayBeDone } from '@/core/api/errorBody';
import { servicesApi } from '@/core/api/servicesApi';
import { useConnectivity } from '@/core/connectivity';
import { rememberLastKnown } from '@/core/live/lastKnown';
import type { Service } from '@/core/records/services';
import { changeRead, type ServerRead, useServerRead } from '@/core/serverRead';
import { withTimeout } from '@/core/timeout';
import { changeRows, type RowsPage } from '@/ui/lists/usePagedRows';
import { inThisSession } from './sending/listingWork';

/** Longest wait for word of a write whose answer was lost. */
const LOST_ANSWER_LIMIT_MS = 8000;
const ASK_AGAIN_MS = 1000;

/** The seller's list of their services. */
export const MY_SERVICES = 'my-services';
const ownServiceKey = (id: string) => `own-service:${id}`;

/** Null: the seller has no such service. */
async function readOwnService(id: string): Promise<Service | null> {
  return (await servicesApi.listMyServices()).find((service) => service.id === id) ?? null;
}

/** A seller's own service as they edit it: for a live one that is the proposed version. */
export function useOwnService(id: string): ServerRead<Service | null> {
  return useServerRead<Service | null>(ownServiceKey(id), { ask: () => readOwnService(id) });
}

/** For who has it already: its editor then opens at once, also on a dead line. */
export const rememberOwnService = (service: Service): void =>
  rememberLastKnown(ownServiceKey(service.id), service);

/** On all screens, and in the list that its seller goes back to. */
function showOwnService(id: string, service: Service | null): void {
  changeRead<Service | null>(ownServiceKey(id), () => service);
  changeRead<RowsPage<Service>>(MY_SERVICES, (held) =>
    changeRows(held, (rows) => rows.map((row) => (row.id === id ? { ...row, ...service } : row))),
  );
}

/** For when nobody knows any more how it stands on the server. */
export async function rereadOwnService(id: string): Promise<Service> {
  const service = await inThisSession(readOwnService(id));
  showOwnService(id, service);
  if (!service) throw new Error('The service is gone');
  return service;
}

/** Asked for again while there is patience for a line that comes back; null when it doesn't. */
async function afterLostAnswer(id: string, patienceMs: number): Promise<Service | null> {
  const limit = Date.now() + patienceMs;
  for (;;) {
    try {
      return await withTimeout(rereadOwnService(id), LOST_ANSWER_LIMIT_MS);
    } catch (failure) {
      if (isRefusal(failure) || Date.now() >= limit) return null;
    }
    await new Promise((resolve) => setTimeout(resolve, ASK_AGAIN_MS));
  }
}

/**
 * Changes the service on the server and gives it as it is then; all screens that show it follow.
 * When the answer was lost, or the screen out of date, `isDone` tells by a fresh reading whether the
 * server did it.
 */
export async function writeOwnService(
  id: string,
  send: () => Promise<Service>,
  isDone: (fresh: Service) => boolean,
): Promise<Service> {
  // On a line that was dead before, hardly anything has got through.
  const patienceMs = useConnectivity.getState().offline ? 0 : LOST_ANSWER_LIMIT_MS;
  const service = await inThisSession(
    send().catch(async (failure: unknown) => {
      if (!mayBeDone(failure)) throw failure;
      const fresh = await afterLostAnswer(id, patienceMs);
      if (!fresh || !isDone(fresh)) throw failure;
      return fresh;
    }),
  );
  showOwnService(id, service);
  return service;
}
