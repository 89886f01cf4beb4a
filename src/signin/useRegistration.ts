import { useState } from 'react';
import { authErrorCode, getApiError, rateLimitWaitSeconds } from '@/core/api/errors';
import { useAuthStore } from '@/core/session/authStore';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { useCountdown } from '@/ui/useCountdown';
import { useSingleRun } from '@/ui/useSingleRun';
import { EMPTY_REGISTER_FIELDS, type RegisterFields, validateForm } from './registerRules';
import { usePasswordBreach } from './usePasswordBreach';

interface Ways {
  onBackToLogin: () => void;
  /** The password was refused and emptied: the person types another. */
  focusPassword: () => void;
}

/** The sign-up form. Success shows in the session store alone, which then leads on. */
export function useRegistration({ onBackToLogin, focusPassword }: Ways) {
  const [fields, setFields] = useState(EMPTY_REGISTER_FIELDS);
  const [termsAccepted, setTermsAccepted] = useState(false);
  const [submitted, setSubmitted] = useState(false);
  const [submitting, run] = useSingleRun();
  const [socialBusy, setSocialBusy] = useState(false);
  const [wait, startWait] = useCountdown();
  const breached = usePasswordBreach(fields.password);

  const mistakes = validateForm(fields);
  const hasMistakes = Object.keys(mistakes).length > 0;
  const setField = (name: keyof RegisterFields, value: string) =>
    setFields((held) => ({ ...held, [name]: value }));

  const tellFailure = (failure: unknown) => {
    const seconds = rateLimitWaitSeconds(failure);
    if (seconds !== null) startWait(seconds);
    const code = authErrorCode(failure);
    const message = getApiError(failure);
    if (code === 'email_taken') {
      alert({
        title: t('هذا البريد مسجّل مسبقاً', 'This email is already registered'),
        message,
        buttons: [
          { text: t('إغلاق', 'Close'), style: 'cancel' },
          { text: t('تسجيل الدخول', 'Sign in'), onPress: onBackToLogin },
        ],
      });
      return;
    }
    const refusedPassword = code === 'password_breached';
    if (refusedPassword) setField('password', '');
    alert({
      title: t('تعذّر إنشاء الحساب', 'Could not create your account'),
      message,
      // A field can't take the focus below an open alert.
      buttons: refusedPassword ? [{ text: t('حسناً', 'OK'), onPress: focusPassword }] : undefined,
    });
  };

  const submit = () => {
    if (submitting || socialBusy || wait > 0) return;
    setSubmitted(true);
    if (hasMistakes || !termsAccepted || breached) return;
    void run(() =>
      useAuthStore
        .getState()
        .register({
          email: fields.email.trim(),
          password: fields.password,
          first_name: fields.firstName.trim(),
          last_name: fields.lastName.trim(),
          primary_role: 'client',
          terms_accepted: termsAccepted,
        })
        .catch(tellFailure),
    );
  };

  return {
    fields,
    setField,
    errors: submitted ? mistakes : {},
    hasErrors: submitted && hasMistakes,
    breached,
    termsAccepted,
    setTermsAccepted,
    termsMissing: submitted && !termsAccepted,
    submitting,
    socialBusy,
    setSocialBusy,
    /** Seconds until the server takes another try. */
    wait,
    submit,
  };
}
