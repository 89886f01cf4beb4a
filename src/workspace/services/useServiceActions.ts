/*
 * Lets a seller pause, resume, archive, restore or delete a service from a paged list. An action
 * passes `askBefore` where there is a question to ask, then runs under the service's id, and
 * reaches the server through the list's own `write`. That call gets the request together with
 * `show`, which works the result into the held rows, and `isDone`, which recognises the result in
 * them. The status steps share one table and one path through `takeStep`; deletion has a path of
 * its own.
 */
import { unlessGone } from '@/core/api/errorBody';
import { getApiError } from '@/core/api/errors';
import { servicesApi } from '@/core/api/servicesApi';
import type { ServerRead } from '@/core/reads/serverRead';
import type { Service, ServiceStatus } from '@/core/records/services';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { changeRows, type RowsPage } from '@/ui/lists/usePagedRows';
import { doAndTell, tellDone } from '@/ui/tellDone';
import { useSingleRuns } from '@/ui/useSingleRun';
import { askBefore } from './statusQuestions';

type Step = {
  send: (id: string) => Promise<Service>;
  /** How the service stands once the step is done. */
  leadsTo: readonly ServiceStatus[];
};

const STEPS = {
  pause: { send: servicesApi.pauseService, leadsTo: ['paused'] },
  resume: { send: servicesApi.resumeService, leadsTo: ['active', 'pending_review'] },
  archive: { send: servicesApi.archiveService, leadsTo: ['archived'] },
  restore: { send: servicesApi.restoreService, leadsTo: ['draft'] },
} as const satisfies Record<string, Step>;

type StepName = keyof typeof STEPS;

/** The answer to a step may come without the listing's strength, which has not changed. */
const withStrength = (now: Service, before: Service): Service => ({
  ...now,
  listing_strength:
    now.listing_strength === undefined ? before.listing_strength : now.listing_strength,
});

type Write = ServerRead<RowsPage<Service>>['write'];

/** Gives the service as the step has left it. */
async function takeStep(write: Write, name: StepName, id: string): Promise<Service | undefined> {
  // The annotation widens the exact statuses kept by `as const`; without it `leadsTo.includes`
  // would not accept just any `ServiceStatus`.
  const { send, leadsTo }: Step = STEPS[name];
  let found: Service | undefined;
  const answer = await write(() => send(id), {
    // Without `now` the rows stay as they are; with it, the row of the same id is replaced and the
    // others are passed on.
    show: (held, now) =>
      changeRows(held, (rows) =>
        rows.map((row) => (now && row.id === now.id ? withStrength(now, row) : row)),
      ),
    // Besides answering, this keeps the row for the return below. After a resume, a row that is
    // `active` or `pending_review` counts as done; a missing row does not.
    isDone: ({ rows }) => {
      found = rows.find((row) => row.id === id);
      return found !== undefined && leadsTo.includes(found.status);
    },
  });
  return answer ?? found;
}

/** What a seller does to their services from the list: one thing at a time for each. */
export function useServiceActions(write: Write) {
  const [busy, run] = useSingleRuns();

  // `remove` runs under the same key, the service's id, so a status step and a deletion of one
  // service share one slot.
  const take = (name: StepName, { id }: Service) =>
    run(id, async () => {
      try {
        tellOutcome(name, await takeStep(write, name, id));
      } catch (failure) {
        alert({
          title: t('تعذّر تنفيذ الإجراء', 'Could not complete action'),
          message: getApiError(failure),
        });
      }
    });

  const remove = ({ id }: Service) =>
    run(id, async () => {
      const isOther = (row: Service) => row.id !== id;
      await doAndTell(t('تعذّر حذف الخدمة', 'Could not delete the service'), async () => {
        await write(() => servicesApi.deleteService(id).catch(unlessGone), {
          show: (held) => changeRows(held, (rows) => rows.filter(isOther)),
          // Done once no row carries the id, which also holds for an empty list.
          isDone: ({ rows }) => rows.every(isOther),
        });
      });
    });

  return {
    busy,
    pause: (service: Service) => askBefore('pause', service, () => void take('pause', service)),
    resume: (service: Service) => askBefore('resume', service, () => void take('resume', service)),
    archive: (service: Service) =>
      askBefore('archive', service, () => void take('archive', service)),
    restore: (service: Service) => void take('restore', service),
    remove: (service: Service) => askBefore('delete', service, () => void remove(service)),
  };
}

function tellOutcome(name: StepName, service: Service | undefined): void {
  // Resuming can end in review instead of on sale, and a plain "done" would hide that. A missing
  // service also gets the plain message.
  if (name !== 'resume' || service?.status !== 'pending_review') {
    tellDone();
    return;
  }
  alert({
    title: t('أُرسلت للمراجعة', 'Sent for review'),
    message: t(
      'عدّلت الخدمة أثناء إيقافها، لذلك أُرسلت للمراجعة. ستظهر للمشترين بعد الموافقة.',
      'You changed this service while it was paused, so it was sent for review. It will be visible to buyers once approved.',
    ),
  });
}
