import { Text, View } from 'react-native';
import { useAuthStore } from '@/core/session/authStore';
import { t } from '@/core/words';
import { Button } from '@/ui/Button';
import type { Palette } from '@/ui/palettes';
import { TextLink } from '@/ui/TextLink';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import type { PaymentResultLink } from './gatewayLinks';
import { isExactTarget } from './paymentResultRules';
import { subjectLabel } from './paymentResultTexts';
import type { paymentResultWays } from './paymentResultWays';
import type { PaymentResult } from './usePaymentResult';

interface ButtonsProps {
  result: PaymentResult;
  ways: ReturnType<typeof paymentResultWays>;
}

const ordersLabel = () => t('عرض طلباتي', 'View my orders');

/** The next steps that fit what became of the payment. */
export function PaymentResultButtons({
  link,
  awaitsAnswers,
  ...props
}: ButtonsProps & { link: PaymentResultLink; awaitsAnswers: boolean }) {
  const styles = useThemedStyles(makeStyles);
  const { verdict, failed } = props.result;
  if (verdict === 'verifying') return null;
  return (
    <View style={styles.buttons}>
      {verdict === 'success' && <AfterSuccess {...props} awaitsAnswers={awaitsAnswers} />}
      {verdict === 'pending_confirmation' && !failed && <WhileUnsure {...props} link={link} />}
      {failed && <AfterFailure {...props} />}
      {verdict !== 'success' && (
        <View style={styles.history}>
          <TextLink onPress={props.ways.goToPayments}>
            {t('عرض سجل المدفوعات', 'View payment history')}
          </TextLink>
        </View>
      )}
    </View>
  );
}

function AfterSuccess({
  result: { target, orderId },
  ways,
  awaitsAnswers,
}: ButtonsProps & { awaitsAnswers: boolean }) {
  const orderLabel = awaitsAnswers
    ? t('أجب عن أسئلة البائع', "Answer the seller's questions")
    : t('افتح طلبي', 'Open my order');
  return (
    <>
      {target ? (
        <Button label={subjectLabel(target)} onPress={ways.goToPaymentSubject} />
      ) : (
        <Button label={orderId ? orderLabel : ordersLabel()} onPress={ways.goToOrders} />
      )}
      {ways.goToReceipt && (
        <Button
          variant="secondary"
          label={t('عرض الإيصال', 'View receipt')}
          onPress={ways.goToReceipt}
        />
      )}
      <Button
        variant="secondary"
        label={t('تصفّح المزيد من الخدمات', 'Browse more services')}
        onPress={ways.goToBrowse}
      />
    </>
  );
}

function WhileUnsure({
  result: { signedIn, target, checkAgain },
  ways,
  link,
}: ButtonsProps & { link: PaymentResultLink }) {
  const styles = useThemedStyles(makeStyles);
  // The sign-in leads back here.
  const signIn = () => useAuthStore.getState().requestSignIn({ thenOpen: link });
  return (
    <>
      {signedIn ? (
        <Button label={t('تحقق مجدداً', 'Check again')} onPress={checkAgain} />
      ) : (
        <>
          <Text style={styles.note}>
            {t(
              'سجّل الدخول بحسابك لنتحقق من حالة الدفع.',
              'Sign in to your account so we can check the payment.',
            )}
          </Text>
          <Button label={t('تسجيل الدخول', 'Sign in')} onPress={signIn} />
        </>
      )}
      <Button
        variant="secondary"
        label={target ? subjectLabel(target) : ordersLabel()}
        onPress={target ? ways.goToPaymentSubject : ways.goToOrders}
      />
      <Button variant="secondary" label={t('إغلاق', 'Dismiss')} onPress={ways.dismiss} />
    </>
  );
}

function AfterFailure({ result: { hire, jobId, target }, ways }: ButtonsProps) {
  const label = () => {
    if (hire === 'not_hired' && jobId) return t('العودة إلى العروض', 'Back to the proposals');
    return target && !isExactTarget(target)
      ? subjectLabel(target)
      : t('أعد محاولة الدفع', 'Try paying again');
  };
  return (
    <>
      <Button label={label()} onPress={ways.tryAgain} />
      <Button
        variant="secondary"
        label={t('التواصل مع الدعم', 'Contact support')}
        onPress={ways.goToSupport}
      />
    </>
  );
}

const makeStyles = (c: Palette) => ({
  buttons: { gap: spacing[3] },
  note: { ...text.body(c), textAlign: 'center' },
  history: { alignItems: 'center' },
});
