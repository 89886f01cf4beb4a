import { useState } from 'react';
import { getApiError } from '@/core/api/errors';
import { supportApi } from '@/core/api/supportApi';
import type { SupportTicket } from '@/core/records/support';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { isConfirmed } from '@/ui/isConfirmed';
import { tellDone } from '@/ui/tellDone';
import { useSingleRun } from '@/ui/useSingleRun';
import { handleOf } from '../ticketPeople';
import { isTicketDone, type TicketActionId, type TicketStep } from './ticketActions';
import type { useTicketRead } from './ticketRead';

type TicketWrite = {
  send: () => Promise<SupportTicket>;
  isDone: (ticket: SupportTicket | null) => boolean;
  failed: string;
};

/** The steps in a ticket's life: one at a time, and told once when one is refused. */
export function useTicketActions(
  ticketId: string,
  viewerId: string,
  { value, write }: Pick<ReturnType<typeof useTicketRead>, 'value' | 'write'>,
) {
  const [running, setRunning] = useState<TicketActionId | null>(null);
  const [, runOnce] = useSingleRun();

  const run = async (action: TicketActionId, { send, isDone, failed }: TicketWrite) => {
    let done = false;
    await runOnce(async () => {
      setRunning(action);
      try {
        await write(send, {
          show: (held, ticket) => (ticket ? { ticket, isFound: true } : held),
          isDone: ({ ticket, isFound }) => isDone(isFound ? ticket : null),
        });
        done = true;
        tellDone();
      } catch (failure) {
        alert({ title: failed, message: getApiError(failure) });
      }
      setRunning(null);
    });
    return done;
  };

  const take = (step: TicketStep) =>
    void run(step, {
      send: () =>
        step === 'takeover' ? supportApi.takeover(ticketId, viewerId) : supportApi[step](ticketId),
      isDone: (ticket) => isTicketDone[step](ticket, viewerId),
      failed: t('تعذّر تحديث التذكرة', 'Could not update the ticket'),
    });

  return {
    running,
    /** Asks first where a step concerns others. */
    async start(step: TicketStep) {
      const question = questionBefore(step, value?.ticket ?? null);
      if (question && !(await isConfirmed({ ...question, no: t('تراجع', 'Go back') }))) return;
      take(step);
    },
    /** Null puts the ticket back into the queue. Answers whether it was done. */
    assign: (staffId: string | null) =>
      run('assign', {
        send: () => supportApi.reassign(ticketId, staffId),
        isDone: (ticket) => ticket !== null && (ticket.support_assignee?.id ?? null) === staffId,
        failed: t('تعذّر نقل التذكرة', 'Could not reassign the ticket'),
      }),
  };
}

function questionBefore(step: TicketStep, ticket: SupportTicket | null) {
  if (step === 'takeover') {
    const holder = handleOf(ticket?.support_assignee?.username ?? '');
    return {
      title: t('نقل التذكرة إليك؟', 'Take this ticket over?'),
      message: t(
        `ستنتقل التذكرة من ${holder} إليك. يظهر ذلك في المحادثة وفي سجل التدقيق.`,
        `The ticket moves from ${holder} to you. It is posted in the thread and recorded in the audit log.`,
      ),
      yes: t('نقل إليّ', 'Take over'),
    };
  }
  if (step === 'resolve') {
    return {
      title: t('إغلاق التذكرة؟', 'Resolve this ticket?'),
      message: t(
        'يمكن إعادة فتحها لاحقاً إذا ردّ العميل.',
        'It can be reopened if the customer writes back.',
      ),
      yes: t('إغلاق', 'Resolve'),
    };
  }
  return null;
}
