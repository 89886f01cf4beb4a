import { useEffect, useState } from 'react';
import { usersApi } from '@/core/api/usersApi';
import { useAuthStore } from '@/core/session/authStore';
import { writeAccount } from '@/core/session/writeAccount';
import {
  looksLikeEmail,
  sanitizeUsername,
  usernamePreview,
  usernameProblem,
} from '@/core/usernameRules';
import { bidiIsolate, t } from '@/core/words';
import { isConfirmed } from '@/ui/isConfirmed';
import { useAction } from '@/ui/useAction';
import { useOwnScreen } from './useOwnScreen';

const CHECK_DELAY_MS = 400;

/** Null while this account is offered no change. */
export function useUsernameChange(typed: string) {
  const username = useAuthStore((state) => state.user?.username ?? '');
  const state = useAuthStore(({ user }) => user?.username_change);
  const { busy: saving, error: failure, setError, run } = useAction();
  const screen = useOwnScreen();

  const isOpen = state === 'available';
  const name = sanitizeUsername(typed);
  const isEmail = looksLikeEmail(typed);
  const isNew = isOpen && name !== username;
  const checkable = isNew && !isEmail && usernameProblem(name) === null;
  const result = useAvailability(name, checkable);
  const canSave = checkable && !saving && result?.available !== false;

  const save = () =>
    run(() =>
      writeAccount(() => usersApi.changeUsername(name), {
        known: { username: name, username_change: 'used' },
        isDone: (fresh) => fresh.username === name,
      }).catch(screen.tellIfLeft),
    );

  const confirm = async () => {
    const isMeant = await isConfirmed({
      title: t('تغيير اسم المستخدم', 'Change username'),
      message: t(
        `سيصبح اسم المستخدم ${bidiIsolate(name)} ولن تتمكن من تغييره مرة أخرى. الروابط القديمة ستفتح ملفك الجديد.`,
        `Your username becomes ${name} and you can't change it again. Old links will open your new profile address.`,
      ),
      yes: t('تأكيد التغيير', 'Confirm change'),
    });
    if (isMeant) void save();
  };

  if (!state || state === 'staff') return null;
  return {
    username,
    isOpen,
    saving,
    isEmail,
    isOffered: isNew,
    canSave,
    preview: usernamePreview(typed),
    /** The name that the server said is free. */
    available: result?.available ? name : null,
    error: failure ?? (result?.available === false ? result.message : null),
    clearError: () => setError(null),
    confirm,
  };
}

type Availability = { name: string; available: boolean; message: string };

/** What the server says of a name, once the typing rests; null while it has said nothing. */
function useAvailability(name: string, checkable: boolean): Availability | null {
  const [result, setResult] = useState<Availability | null>(null);
  useEffect(() => {
    if (!checkable) return;
    let isLatest = true;
    const timer = setTimeout(async () => {
      const answer = await usersApi.checkUsername(name).catch(() => null);
      if (!isLatest) return;
      setResult(
        answer && {
          name,
          available: answer.available,
          message: t(answer.message_ar, answer.message_en),
        },
      );
    }, CHECK_DELAY_MS);
    return () => {
      isLatest = false;
      clearTimeout(timer);
    };
  }, [name, checkable]);
  return checkable && result?.name === name ? result : null;
}
