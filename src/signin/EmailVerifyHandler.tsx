import { useEffect, useState } from 'react';
import { Text, View } from 'react-native';
import { useAuthStore } from '@/core/session/authStore';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { Button } from '@/ui/Button';
import type { Palette } from '@/ui/palettes';
import { useThemedStyles } from '@/ui/theme';
import { fonts, spacing } from '@/ui/tokens';
import { useSingleRun } from '@/ui/useSingleRun';
import { AuthFormBody } from './AuthFormBody';
import { AuthHeader } from './AuthHeader';
import { LinkOutcome } from './LinkOutcome';
import { formatResendWait, loadResendState } from './resendLimits';
import { resendVerification } from './resendVerification';
import { type VerifiedLink, verificationOutcome } from './verificationOutcome';

/** Tells what the link in the confirmation mail came to. */
export function EmailVerifyHandler() {
  const link = useAuthStore((state) => state.pendingDeepLink);
  if (link?.kind === 'email_verified') return <VerificationResult link={link} />;
  return (
    <AuthFormBody>
      <AuthHeader />
      <Button
        label={t('متابعة', 'Continue')}
        onPress={() => useAuthStore.getState().clearPendingDeepLink()}
      />
    </AuthFormBody>
  );
}

function VerificationResult({ link }: { link: VerifiedLink }) {
  const styles = useThemedStyles(makeStyles);
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const user = useAuthStore((state) => state.user);
  const { resent, sending, handleResend } = useFreshLink(user?.email);
  const confirmed = link.status === 'ok';
  const { message, canResend, ...look } = verificationOutcome(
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
    <LinkOutcome {...look}>
      <Text style={styles.message}>{message}</Text>
      <View style={styles.actions}>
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
      </View>
    </LinkOutcome>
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

const makeStyles = (c: Palette) => ({
  message: {
    marginTop: spacing[3],
    fontFamily: fonts.arabicMobileRegular,
    fontSize: 15,
    lineHeight: 25,
    color: c.neutral[600],
    textAlign: 'center',
  },
  actions: { marginTop: spacing[8], gap: spacing[3] },
});
