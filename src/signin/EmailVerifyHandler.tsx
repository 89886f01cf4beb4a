import { useEffect, useState } from 'react';
import { useAuthStore } from '@/core/session/authStore';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { Button } from '@/ui/Button';
import { AuthHeader } from '@/ui/pages/AuthHeader';
import { FormPage } from '@/ui/pages/FormPage';
import { OutcomePage } from '@/ui/pages/OutcomePage';
import { useSingleRun } from '@/ui/useSingleRun';
import { formatResendWait, loadResendState } from './resendLimits';
import { resendVerification } from './resendVerification';
import { type VerifiedLink, verificationOutcome } from './verificationOutcome';

/** Tells what the link in the confirmation mail came to. */
export function EmailVerifyHandler() {
  const link = useAuthStore((state) => state.pendingDeepLink);
  if (link?.kind === 'email_verified') return <VerificationResult link={link} />;
  return (
    <FormPage>
      <AuthHeader />
      <Button
        label={t('متابعة', 'Continue')}
        onPress={() => useAuthStore.getState().clearPendingDeepLink()}
      />
    </FormPage>
  );
}

function VerificationResult({ link }: { link: VerifiedLink }) {
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const user = useAuthStore((state) => state.user);
  const { resent, sending, handleResend } = useFreshLink(user?.email);
  const confirmed = link.status === 'ok';
  const { canResend, ...outcome } = verificationOutcome(
    link,
    isAuthenticated ? user : null,
    resent,
  );

  useEffect(() => {
    // The verification card goes with the news.
    if (confirmed && isAuthenticated) void useAuthStore.getState().fetchUser();
  }, [confirmed, isAuthenticated]);

  const onCta = () => {
    const { clearPendingDeepLink, requestSignIn } = useAuthStore.getState();
    clearPendingDeepLink();
    if (confirmed && !isAuthenticated) requestSignIn();
  };

  return (
    <OutcomePage {...outcome}>
      {canResend && (
        <Button
          label={
            sending ? t('جارٍ الإرسال…', 'Sending…') : t('إرسال رابط جديد', 'Send a fresh link')
          }
          loading={sending}
          onPress={handleResend}
        />
      )}
      <Button
        variant={canResend ? 'ghost' : 'primary'}
        fullWidth
        label={mainLabel(confirmed, isAuthenticated)}
        onPress={onCta}
      />
    </OutcomePage>
  );
}

function mainLabel(confirmed: boolean, isAuthenticated: boolean): string {
  if (!confirmed) return t('العودة', 'Back');
  return isAuthenticated
    ? t('متابعة إلى لوحة التحكم', 'Continue to dashboard')
    : t('تسجيل الدخول', 'Sign in');
}

/** Another confirmation mail, within the limits that the verification card keeps, too. */
function useFreshLink(email: string | undefined) {
  const [resent, setResent] = useState(false);
  const [sending, run] = useSingleRun();

  const send = async () => {
    if (!email) return;
    const { wait } = await loadResendState();
    if (wait > 0) {
      const time = formatResendWait(wait);
      alert({
        title: t('أُرسل رابط قبل قليل', 'A link was sent recently'),
        message: t(
          `تحقق من بريدك (ومجلد الرسائل غير المرغوب فيها). يمكنك طلب رابط جديد بعد ${time}.`,
          `Check your inbox (and spam folder). You can ask for a new one in ${time}.`,
        ),
      });
      return;
    }
    const { kind } = await resendVerification(email);
    if (kind === 'sent') setResent(true);
  };
  return { resent, sending, handleResend: () => void run(send) };
}
