import { useState } from 'react';
import {
  authErrorCode,
  getApiError,
  getFieldErrors,
  rateLimitWaitSeconds,
} from '@/core/api/errors';
import { useAuthStore } from '@/core/session/authStore';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { isConfirmed } from '@/ui/isConfirmed';
import { tell } from '@/ui/tellDone';
import { useCountdown } from '@/ui/useCountdown';
import { useFieldJump } from '@/ui/useFieldJump';
import { useSingleRun } from '@/ui/useSingleRun';
import {
  EMPTY_REGISTER_FORM,
  type RegisterErrors,
  type RegisterForm,
  validateForm,
} from './registerRules';
import { usePasswordBreach } from './usePasswordBreach';

export const TERMS_MISSING = t(
  'يجب الموافقة على الشروط للمتابعة',
  'You must accept the Terms to continue',
);

/** In the order of the screen. */
const FIELDS = Object.keys(EMPTY_REGISTER_FORM) as (keyof RegisterForm)[];

interface Ways {
  onBackToLogin: () => void;
  /** The password was refused and emptied: the person types another. */
  focusPassword: () => void;
}

/** The sign-up form. Success shows in the session store alone, which then leads on. */
export function useRegistration({ onBackToLogin, focusPassword }: Ways) {
  const [form, setForm] = useState(EMPTY_REGISTER_FORM);
  /** What the server found wrong with a field, until that is changed. */
  const [refused, setRefused] = useState<RegisterErrors>({});
  const [termsAccepted, setTermsAccepted] = useState(false);
  const [submitted, setSubmitted] = useState(false);
  const [submitting, run] = useSingleRun();
  const [socialBusy, setSocialBusy] = useState(false);
  const [wait, startWait] = useCountdown();
  const breached = usePasswordBreach(form.password);
  const { scrollRef, track, toField } = useFieldJump<keyof RegisterForm>();

  const mistakes = validateForm(form);
  const firstMistake = FIELDS.find((name) => mistakes[name]);
  const hasMistakes = firstMistake !== undefined;
  const setField = (name: keyof RegisterForm, value: string) => {
    setForm((held) => ({ ...held, [name]: value }));
    setRefused((held) => ({ ...held, [name]: undefined }));
  };

  const tellFailure = (failure: unknown) => {
    const seconds = rateLimitWaitSeconds(failure);
    if (seconds !== null) startWait(seconds);
    const code = authErrorCode(failure);
    const message = getApiError(failure);
    if (code === 'email_taken') {
      void isConfirmed({
        title: t('هذا البريد مسجّل مسبقاً', 'This email is already registered'),
        message,
        no: t('إغلاق', 'Close'),
        yes: t('تسجيل الدخول', 'Sign in'),
      }).then((signsIn) => signsIn && onBackToLogin());
      return;
    }
    const { email, first_name: firstName, last_name: lastName, password } = getFieldErrors(failure);
    const reasons: RegisterErrors = { email, firstName, lastName, password };
    setRefused(reasons);
    const refusedPassword = code === 'password_breached';
    if (refusedPassword) setField('password', '');
    const wrong = FIELDS.find((name) => reasons[name]);
    // A field can't take the focus below an open alert.
    const readOn = () => (refusedPassword ? focusPassword() : wrong && toField(wrong));
    alert({
      title: t('تعذّر إنشاء الحساب', 'Could not create your account'),
      message,
      buttons: [{ text: t('حسناً', 'OK'), onPress: readOn }],
    });
  };

  const submit = () => {
    if (submitting || socialBusy || wait > 0) return;
    setSubmitted(true);
    if (hasMistakes || breached) {
      toField(firstMistake ?? 'password');
      return;
    }
    if (!termsAccepted) {
      // Else it is said as it appears.
      if (submitted) tell(TERMS_MISSING);
      return;
    }
    void run(() =>
      useAuthStore
        .getState()
        .register({
          email: form.email.trim(),
          password: form.password,
          first_name: form.firstName.trim(),
          last_name: form.lastName.trim(),
          primary_role: 'client',
          terms_accepted: termsAccepted,
        })
        .catch(tellFailure),
    );
  };

  return {
    form,
    setField,
    scrollRef,
    track,
    errors: submitted ? { ...refused, ...mistakes } : {},
    hasMistakes: submitted && hasMistakes,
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
