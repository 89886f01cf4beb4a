import { getApiError } from '@/core/api/errors';
import { alert } from '@/device/alerts';
import { type Ask, useAnsweredRun } from '@/ui/useSingleRun';

/** A single run whose failure is told in a dialog; it answers whether the work was done. */
export function useToldAction(failed: string) {
  const [busy, runAnswered] = useAnsweredRun();
  const run = (work: () => Promise<unknown>, ask?: Ask): Promise<boolean> =>
    runAnswered(work, (failure) => alert({ title: failed, message: getApiError(failure) }), ask);
  return { busy, run };
}
