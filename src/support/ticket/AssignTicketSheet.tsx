import { useState } from 'react';
import { supportApi } from '@/core/api/supportApi';
import { useServerRead } from '@/core/reads/serverRead';
import type { SupportStaffMember } from '@/core/records/support';
import { ownDirection, t } from '@/core/words';
import { ActionSheet } from '@/ui/ActionSheet';
import { ChoiceRow } from '@/ui/ChoiceRow';
import { LoadError } from '@/ui/LoadError';
import { Spinner } from '@/ui/Spinner';
import { handleOf } from '../ticketPeople';

type AssignTicketSheetProps = {
  /** Null while nobody holds the ticket. */
  currentAssigneeId: string | null;
  /** The ticket is on its way to somebody. */
  busy: boolean;
  /** Null: back into the queue. */
  onPick: (staffId: string | null) => void;
  onClose: () => void;
};

/** Hands a ticket to a colleague, or back to all of them. */
export function AssignTicketSheet(props: AssignTicketSheetProps) {
  const { currentAssigneeId, busy, onPick, onClose } = props;
  const { value, error, reload } = useServerRead<SupportStaffMember[]>('support-staff', {
    ask: supportApi.listStaff,
  });
  const [picked, setPicked] = useState<string | null>(null);
  const rowFor = (staffId: string | null) => ({
    chosen: staffId === currentAssigneeId,
    disabled: busy,
    reason: staffId === currentAssigneeId ? t('الحالي', 'current') : undefined,
    end: busy && staffId === picked ? <Spinner /> : undefined,
    onPress: () => {
      setPicked(staffId);
      onPick(staffId);
    },
  });
  return (
    <ActionSheet
      title={t('إسناد التذكرة', 'Assign ticket')}
      intro={t(
        'يُسجَّل النقل في سجل التدقيق ويصل إشعار للموظف الجديد.',
        'The move is recorded in the audit log and the new owner is notified.',
      )}
      busy={busy}
      minHeight="50%"
      onClose={onClose}
    >
      {value ? (
        <>
          <ChoiceRow label={t('— قائمة الانتظار —', '— Back to the queue —')} {...rowFor(null)} />
          {value.map((person) => (
            <ChoiceRow
              key={person.id}
              label={handleOf(person.username)}
              detail={aboutOf(person)}
              {...rowFor(person.id)}
            />
          ))}
        </>
      ) : error === null ? (
        <Spinner />
      ) : (
        <LoadError message={error} onRetry={reload} />
      )}
    </ActionSheet>
  );
}

function aboutOf({ first_name, last_name, is_admin }: SupportStaffMember): string {
  const name = [first_name, last_name].filter(Boolean).join(' ');
  return is_admin ? ownDirection(name + t(' · مشرف', ' · admin')) : name;
}
