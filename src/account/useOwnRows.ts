import { unlessGone } from '@/core/api/errorBody';
import { getApiError } from '@/core/api/errors';
import type { ServerRead } from '@/core/reads/serverRead';
import { alert } from '@/device/alerts';
import { tellDone } from '@/ui/tellDone';
import { useSingleRuns } from '@/ui/useSingleRun';

type Removal = {
  remove: (id: string) => Promise<unknown>;
  /** Heads the alert when a row could not be removed, or takes the reason to show it elsewhere. */
  failed: string | ((reason: string) => void);
};

/** A list of the person's own, whose rows are changed and removed one by one, several at a time. */
export function useOwnRows<Row extends { id: string }>(
  read: ServerRead<Row[]>,
  { remove, failed }: Removal,
) {
  const [busy, run] = useSingleRuns();

  /** Runs one row's change, and says why it failed. */
  const changeRow = (id: string, failed: Removal['failed'], change: () => Promise<unknown>) =>
    run(id, async () => {
      try {
        await change();
      } catch (failure) {
        const message = getApiError(failure);
        if (typeof failed === 'string') alert({ title: failed, message });
        else failed(message);
      }
    });

  const removeRow = (id: string) =>
    changeRow(id, failed, async () => {
      await read.write(() => remove(id).catch(unlessGone), {
        show: (held) => held.filter((one) => one.id !== id),
        isDone: (fresh) => fresh.every((one) => one.id !== id),
      });
      tellDone();
    });

  return { ...read, rows: read.value, busy, changeRow, removeRow };
}
