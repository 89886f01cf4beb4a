import { useState } from 'react';
import { getApiError, getFieldErrors } from '@/core/api/errors';
import { useAuthStore } from '@/core/session/authStore';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { useInputAcrossSwitch } from '@/ui/language/resumedInput';
import { useSingleRun } from '@/ui/useSingleRun';
import { alertIfAccountClosed, runReactivation } from './closedAccount';
import { suggestEmail } from './suggestEmail';

const EMPTY_FORM = { email: '', password: '' };

/** The e-mail sign-in; after a success the session's state alone decides what shows next. */
export function useLogin(onCreateAccount?: () => void) {
  const [form, setForm] = useInputAcrossSwitch(EMPTY_FORM);
  const [fieldErrors, setFieldErrors] = useState<Record<string, string>>({});
  const [submitting, run] = useSingleRun();
  const [socialSubmitting, setSocialSubmitting] = useState(false);

  const email = form.email.trim();
  const canSubmit = !!email && !!form.password && !submitting && !socialSubmitting;

  const change = (field: keyof typeof EMPTY_FORM, text: string) => {
    // The phone may fill in both fields at once.
    setForm((held) => ({ ...held, [field]: text }));
    setFieldErrors((held) => ({ ...held, [field]: '' }));
  };

  const signIn = async () => {
    try {
      await useAuthStore.getState().login(email, form.password);
    } catch (failure) {
      const waysOn = { email, onCreateAccount, onReactivate: runReactivation };
      if (alertIfAccountClosed(failure, waysOn)) return;
      setFieldErrors(getFieldErrors(failure));
      alert({
        title: t('تعذّر تسجيل الدخول', 'Could not sign in'),
        message: getApiError(failure),
      });
    }
  };

  return {
    form,
    fieldErrors,
    suggestion: email.includes('@') ? suggestEmail(email) : null,
    canSubmit,
    submitting,
    socialSubmitting,
    setSocialSubmitting,
    setEmail: (text: string) => change('email', text),
    setPassword: (text: string) => change('password', text),
    submit: () => {
      if (canSubmit) void run(signIn);
    },
  };
}
