import { servicesApi } from '@/core/api/servicesApi';
import { rememberLastKnown } from '@/core/live/lastKnown';
import { inThisSession } from '@/core/personalMemory';
import { changeRead, type ServerRead, useServerRead, writeRead } from '@/core/reads/serverRead';
import type { Service } from '@/core/records/services';
import { changeRows, type RowsPage } from '@/ui/lists/usePagedRows';

/** The seller's list of their services. */
export const MY_SERVICES = 'my-services';
const ownServiceKey = (id: string) => `own-service:${id}`;

/** Null: the seller has no such service. */
const reading = (id: string) => ({
  ask: async (): Promise<Service | null> =>
    (await servicesApi.listMyServices()).find((service) => service.id === id) ?? null,
});

/** A seller's own service as they edit it: for a live one that is the proposed version. */
export function useOwnService(id: string): ServerRead<Service | null> {
  return useServerRead<Service | null>(ownServiceKey(id), reading(id));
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
  const service = await inThisSession(reading(id).ask());
  showOwnService(id, service);
  if (!service) throw new Error('The service is gone');
  return service;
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
  const { answer, value } = await writeRead<Service | null, Service>(
    ownServiceKey(id),
    reading(id),
    send,
    {
      show: (held, now) => now ?? held,
      isDone: (fresh) => fresh !== null && isDone(fresh),
    },
  );
  const service = answer ?? value;
  if (!service) throw new Error('The service is gone');
  showOwnService(id, service);
  return service;
}
