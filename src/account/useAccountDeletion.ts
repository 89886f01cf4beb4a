import { useState } from 'react';
import { authApi } from '@/core/api/authApi';
import { useAuthStore } from '@/core/session/authStore';
import { writeAccount } from '@/core/session/writeAccount';
import { useScreenReturn } from '@/core/tabPlace';
import { t } from '@/core/words';
import { isConfirmed } from '@/ui/isConfirmed';
import { tellDone } from '@/ui/tellDone';
import { useSilentAction } from '@/ui/useAction';
import { writeLast } from './accountWrites';
import { ACCOUNT_DELETED } from './deletionFarewell';
import {
  DELETE_CONFIRMATION_API_VALUE,
  type DeletionReason,
  isDeleteConfirmation,
} from './deletionRules';

const EMPTY = {
  reason: 'prefer_not_to_say' as DeletionReason,
  password: '',
  confirmation: '',
};

export function useAccountDeletion() {
  const hasPassword = useAuthStore(({ user }) => user?.has_password !== false);
  const [form, setForm] = useState(EMPTY);
  const { busy, error, setError, run } = useSilentAction();
  useScreenReturn(() => setForm({ ...EMPTY, reason: form.reason }));
  const isReady = isDeleteConfirmation(form.confirmation) && (!hasPassword || form.password !== '');

  const change = (typed: Partial<typeof EMPTY>) => {
    if (!('reason' in typed)) setError(null);
    setForm({ ...form, ...typed });
  };

  const erase = () =>
    run(() =>
      writeLast(
        () =>
          authApi.permanentlyDeleteAccount({
            confirmation: DELETE_CONFIRMATION_API_VALUE,
            reason: form.reason,
            accept_payout_first: true,
            ...(hasPassword && { current_password: form.password }),
          }),
        {
          endsSession: ({ data }) => data?.state !== 'held',
          // That there is one counts; the server's own time follows.
          known: { deletion_requested_at: new Date().toISOString() },
          isDone: (fresh) => Boolean(fresh.deletion_requested_at),
          farewell: ACCOUNT_DELETED,
        },
      ),
    );

  const confirm = async () => {
    const isMeant = await isConfirmed({
      title: t('هل تريد الحذف النهائي؟', 'Delete permanently?'),
      message: t(
        'لا يمكن التراجع عن هذا الإجراء أو استعادة الحساب بعده.',
        'This cannot be undone and the account cannot be restored.',
      ),
      no: t('تراجع', 'Cancel'),
      yes: t('حذف نهائي', 'Delete permanently'),
      danger: true,
    });
    if (isMeant) void erase();
  };

  const callOff = async () => {
    const isKept = await run(() =>
      writeAccount(authApi.cancelAccountDeletion, {
        known: { deletion_requested_at: null },
        isDone: (fresh) => !fresh.deletion_requested_at,
      }),
    );
    if (isKept) tellDone();
  };

  return { form, change, hasPassword, isReady, busy, error, confirm, callOff };
}
