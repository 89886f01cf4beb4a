import { useEffect, useRef } from 'react';
import { getApiError } from '@/core/api/errors';
import { GOOGLE_WEB_CLIENT_ID } from '@/core/config';
import { useAuthStore } from '@/core/session/authStore';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { googleSignIn } from '@/device/googleAccount';
import { GoogleSignInError } from '@/device/googleError';
import { useSingleRun } from '@/ui/useSingleRun';
import { alertIfAccountClosed, runReactivation } from './closedAccount';

/** A sign-in with another provider creates the account when there is none, so it needs the terms. */
export interface TermsState {
  termsAccepted: boolean;
  /** Asks for them; no sign-in starts. */
  onTermsMissing?: () => void;
}

export function useGoogleSignIn(busy: boolean, { termsAccepted, onTermsMissing }: TermsState) {
  const [googleSubmitting, run] = useSingleRun();
  const form = useRef({ isLeft: false });
  useEffect(() => {
    const { current } = form;
    current.isLeft = false;
    return () => {
      current.isLeft = true;
    };
  }, []);

  const onGoogleSignIn = () => {
    if (googleSubmitting || busy) return;
    if (!termsAccepted) {
      onTermsMissing?.();
      return;
    }
    void run(() => signInWithGoogle(termsAccepted, form.current).catch(tellFailure));
  };
  return { googleSubmitting, onGoogleSignIn };
}

async function signInWithGoogle(termsAccepted: boolean, form: { isLeft: boolean }): Promise<void> {
  const identity = await googleSignIn(GOOGLE_WEB_CLIENT_ID);
  // Google's answer takes a while, too, on a bad line.
  if (identity === 'cancelled' || form.isLeft) return;
  const { idToken, email } = identity;
  if (idToken) {
    await useAuthStore.getState().googleLogin(idToken, termsAccepted, email);
    return;
  }
  alert({
    title: t('تعذّر تسجيل الدخول', 'Sign-in unavailable'),
    message: t(
      'تسجيل الدخول عبر Google غير متاح حالياً. جرّب البريد وكلمة المرور.',
      'Google sign-in is not available right now. Try email and password.',
    ),
  });
}

function tellFailure(failure: unknown): void {
  const code = failure instanceof GoogleSignInError ? failure.code : null;
  if (code === 'in_progress') return;
  if (code === 'no_play_services') {
    alert({
      title: t('خدمات Google غير متوفرة', 'Google Play services unavailable'),
      message: t(
        'جهازك لا يدعم خدمات Google Play أو يحتاج إلى تحديثها.',
        'Your device is missing or needs to update Google Play services.',
      ),
    });
    return;
  }
  if (alertIfAccountClosed(failure, { onReactivate: runReactivation })) return;
  alert({
    title: t('تعذّر تسجيل الدخول', 'Could not sign in'),
    message: getApiError(failure),
  });
}
