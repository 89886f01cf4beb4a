import { getApiError } from '@/core/api/errors';
import { alert } from '@/device/alerts';
import { type Ask, type KeptWork, useAnsweredRun } from '@/ui/useSingleRun';

/** A single run whose failure is told in a dialog; it answers whether the work was done. */
export function useToldAction(failed: string, kept?: KeptWork) {
  const [busy, runAnswered] = useAnsweredRun(
    (failure) => alert({ title: failed, message: getApiError(failure) }),
    kept,
  );
  const run = (work: () => Promise<unknown>, ask?: Ask) => runAnswered(work, { ask });
  return { busy, run };
}
