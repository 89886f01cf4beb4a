import { useState } from 'react';
import { getApiError, getFieldErrors } from '@/core/api/errors';
import { useAuthStore } from '@/core/session/authStore';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { useEmailAcrossSwitch } from '@/ui/language/resumedInput';
import { useLeadToFault } from '@/ui/readingPlace';
import { useSingleRun } from '@/ui/useSingleRun';
import { alertIfAccountClosed, runReactivation } from './closedAccount';

/** The e-mail sign-in; after a success the session's state alone decides what shows next. */
export function useLogin(onCreateAccount?: () => void) {
  const [typedEmail, setTypedEmail] = useEmailAcrossSwitch();
  const [password, setTypedPassword] = useState('');
  const [fieldErrors, setFieldErrors] = useState<Record<string, string>>({});
  const [submitting, run] = useSingleRun();
  const leadToFault = useLeadToFault();
  const [socialSubmitting, setSocialSubmitting] = useState(false);

  const email = typedEmail.trim();
  const canSubmit = !!email && !!password && !submitting && !socialSubmitting;

  const forgetError = (field: 'email' | 'password') =>
    setFieldErrors((held) => ({ ...held, [field]: '' }));

  const signIn = async () => {
    try {
      await useAuthStore.getState().login(email, password);
    } catch (failure) {
      const waysOn = { email, onCreateAccount, onReactivate: runReactivation };
      if (alertIfAccountClosed(failure, waysOn)) return;
      setFieldErrors(getFieldErrors(failure));
      alert({
        title: t('تعذّر تسجيل الدخول', 'Could not sign in'),
        message: getApiError(failure),
        buttons: [{ text: t('حسناً', 'OK'), onPress: () => leadToFault?.() }],
      });
    }
  };

  return {
    typedEmail,
    password,
    fieldErrors,
    canSubmit,
    submitting,
    socialSubmitting,
    setSocialSubmitting,
    setEmail(text: string) {
      setTypedEmail(text);
      forgetError('email');
    },
    setPassword(text: string) {
      setTypedPassword(text);
      forgetError('password');
    },
    submit: () => {
      if (canSubmit) void run(signIn);
    },
  };
}
