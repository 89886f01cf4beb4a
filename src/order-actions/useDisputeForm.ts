import { contractsApi } from '@/core/api/contractsApi';
import { servicesApi } from '@/core/api/servicesApi';
import { validateDisputeDescription } from '@/core/orders/disputeRules';
import { unlessRefused } from '@/core/reads/sendOnce';
import type { DisputeReason, OrderParty } from '@/core/records/orders';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { useAction } from '@/ui/useAction';
import { isDisputeLive } from './disputeAnswer';
import { useMilestoneDispute } from './disputeRead';
import { actOnOrder } from './orderRead';

type DisputeDraft = { reason: string; description: string };
export type OpenDispute = (dispute: DisputeDraft) => Promise<unknown>;

type DisputeForm = { reason: DisputeReason | null; description: string };

/** `about`: the id of the order or the milestone, for which it is kept until it is sent. */
export const useDisputeDraft = (about: string) =>
  useKeptForm<DisputeForm>(`dispute:${about}`, { reason: null, description: '' });

export function useDisputeForm(about: string, open: OpenDispute, onOpened: () => void) {
  const { form, change, discard } = useDisputeDraft(about);
  const { busy, error, setError, run } = useAction();
  const { reason, description } = form;

  const send = async () => {
    if (reason === null) return;
    if (!(await run(() => open({ reason, description: description.trim() })))) return;
    discard();
    onOpened();
  };
  return {
    ...form,
    write: (news: Partial<DisputeForm>) => {
      change(news);
      setError(null);
    },
    canSend: reason !== null && validateDisputeDescription(description) === null,
    busy,
    error,
    send,
  };
}

export const orderDispute =
  (orderId: string): OpenDispute =>
  (dispute) =>
    actOnOrder(orderId, () => servicesApi.openDispute(orderId, dispute), {
      isDone: unlessRefused(({ status }) => status === 'disputed'),
      show: (held) => ({ ...held, status: 'disputed' }),
    });

/** Either side may open one: the other's is no sign that this one got through. */
export function useOpenMilestoneDispute(
  milestoneId: string,
  myRole: OrderParty | null,
): OpenDispute {
  const { write, reloadQuietly } = useMilestoneDispute(milestoneId);
  return async (dispute) => {
    await write(() => contractsApi.openMilestoneDispute(milestoneId, dispute), {
      isDone: unlessRefused(
        (fresh) => fresh !== null && isDisputeLive(fresh) && fresh.initiated_by === myRole,
      ),
      show: (held) => held,
    });
    reloadQuietly();
  };
}
