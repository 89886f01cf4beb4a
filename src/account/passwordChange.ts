import { countOfLimit, formatCount, t } from '@/core/words';

/** In UTF-16 code units; the server judges the rest. */
export const MIN_PASSWORD_LENGTH = 10;

export type PasswordForm = { current: string; next: string; again: string };

const isLong = (password: string) => password.length >= MIN_PASSWORD_LENGTH;

export function judgePasswords({ current, next, again }: PasswordForm) {
  const isSame = isLong(current) && isLong(next) && next === current;
  const differs = again !== '' && again !== next;
  return {
    canSubmit: current !== '' && isLong(next) && next === again && next !== current,
    nextError: isSame
      ? t('يجب أن تختلف عن كلمة المرور الحالية', 'New password must differ from current')
      : undefined,
    nextHint: lengthHint(next),
    againError: differs ? t('كلمتا المرور غير متطابقتين', 'Passwords do not match') : undefined,
  };
}

function lengthHint(password: string): string | undefined {
  if (isLong(password)) return undefined;
  if (password) return countOfLimit(password.length, MIN_PASSWORD_LENGTH);
  return t(
    `${formatCount(MIN_PASSWORD_LENGTH)} أحرف على الأقل، مع حرف ورقم`,
    `At least ${MIN_PASSWORD_LENGTH} characters, with a letter and a digit`,
  );
}
