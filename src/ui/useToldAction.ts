import { getApiError } from '@/core/api/errors';
import { alert } from '@/device/alerts';
import { type KeptWork, useAnsweredRun } from './useAction';
import type { Ask } from './useSingleRun';

/**
 * A single run whose failure is told in a dialog; it answers whether the work was done. `silent` where
 * its outcome is told as well.
 */
export function useToldAction(failed: string, kept?: KeptWork, silent = false) {
  const [busy, runAnswered] = useAnsweredRun(
    (failure) => alert({ title: failed, message: getApiError(failure) }),
    kept,
    silent,
  );
  const run = (work: () => Promise<unknown>, ask?: Ask) => runAnswered(work, { ask });
  return { busy, run };
}
