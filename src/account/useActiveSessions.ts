import { type AuthSession, authApi } from '@/core/api/authApi';
import { useServerRead } from '@/core/reads/serverRead';
import { t } from '@/core/words';
import { isConfirmed } from '@/ui/isConfirmed';
import { doAndTell } from '@/ui/tellDone';
import { useSingleRun } from '@/ui/useSingleRun';
import { byLastUse } from './sessionTexts';
import { useOwnRows } from './useOwnRows';

export function useActiveSessions() {
  const read = useServerRead<AuthSession[]>('active-sessions', {
    ask: async () => byLastUse((await authApi.listSessions()).data),
  });
  const list = useOwnRows(read, {
    remove: authApi.revokeSession,
    failed: t('تعذّر إنهاء الجلسة', 'Could not end the session'),
  });
  const [endingOthers, runEndOthers] = useSingleRun();
  const { rows = [], refresh, removeRow, write } = list;

  const confirmEnd = async ({ id }: AuthSession) => {
    const isMeant = await isConfirmed({
      title: t('إنهاء الجلسة', 'End session'),
      message: t('سيتم تسجيل خروج هذا الجهاز فوراً.', 'This device will be signed out immediately.'),
      yes: t('إنهاء', 'End'),
      danger: true,
    });
    if (isMeant) void removeRow(id);
  };

  const endOthers = () =>
    runEndOthers(() =>
      doAndTell(t('تعذّر تسجيل الخروج', 'Could not sign out other devices'), async () => {
        await write(authApi.revokeOtherSessions, {
          show: (held) => held.filter((one) => one.is_current),
          isDone: (fresh) => fresh.every((one) => one.is_current),
        });
        refresh();
      }),
    );

  const confirmEndOthers = async () => {
    const isMeant = await isConfirmed({
      title: t('تسجيل الخروج من باقي الأجهزة', 'Sign out of all other devices'),
      message: t(
        'سيتم تسجيل خروج كل الأجهزة الأخرى المسجّلة دخولها إلى حسابك. سيبقى هذا الجهاز مسجّلاً دخولاً.',
        'All other devices signed into your account will be signed out. This device will stay signed in.',
      ),
      yes: t('متابعة', 'Continue'),
      danger: true,
    });
    if (isMeant) void endOthers();
  };

  return {
    ...list,
    canEndOthers: rows.length > 1 && rows.some((one) => one.is_current),
    endingOthers,
    confirmEnd,
    confirmEndOthers,
  };
}
