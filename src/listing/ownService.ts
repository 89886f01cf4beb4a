import { mayBeDone } from '@/core/api/errorBody';
import { servicesApi } from '@/core/api/servicesApi';
import { rememberLastKnown } from '@/core/live/lastKnown';
import type { Service } from '@/core/records/services';
import { changeRead, type ServerRead, useServerRead } from '@/core/serverRead';
import { withTimeout } from '@/core/timeout';
import { inThisSession } from './sending/listingWork';

/** Longest wait for word of a write whose answer was lost. */
const LOST_ANSWER_LIMIT_MS = 8000;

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

/** For when nobody knows any more how it stands on the server. */
export async function rereadOwnService(id: string): Promise<Service> {
  const service = await inThisSession(readOwnService(id));
  changeRead<Service | null>(ownServiceKey(id), () => service);
  if (!service) throw new Error('The service is gone');
  return service;
}

/**
 * Changes the service on the server and gives it as it is then; all screens that show it follow.
 * When the answer was lost, `isDone` tells by a fresh reading whether the server did it.
 */
export async function writeOwnService(
  id: string,
  send: () => Promise<Service>,
  isDone: (fresh: Service) => boolean,
): Promise<Service> {
  const service = await inThisSession(
    send().catch(async (failure: unknown) => {
      if (!mayBeDone(failure)) throw failure;
      const fresh = await withTimeout(readOwnService(id), LOST_ANSWER_LIMIT_MS).catch(() => null);
      if (!fresh || !isDone(fresh)) throw failure;
      return fresh;
    }),
  );
  changeRead<Service | null>(ownServiceKey(id), () => service);
  return service;
}
