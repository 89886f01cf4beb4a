import { getApiError } from '@/core/api/errors';
import { alert } from '@/device/alerts';
import { useSingleRun } from '@/ui/useSingleRun';

/** A single run whose failure is told in a dialog; it answers whether the work was done. */
export function useToldAction(failed: string) {
  const [busy, runOnce] = useSingleRun();
  const run = async (
    work: () => Promise<unknown>,
    ask?: () => Promise<boolean>,
  ): Promise<boolean> => {
    let done = false;
    await runOnce(async () => {
      try {
        await work();
        done = true;
      } catch (failure) {
        alert({ title: failed, message: getApiError(failure) });
      }
    }, ask);
    return done;
  };
  return { busy, run };
}
