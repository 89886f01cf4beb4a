import { Text, View } from 'react-native';
import { useAuthStore } from '@/core/session/authStore';
import { t } from '@/core/words';
import { useInsets } from '@/device/insets';
import { Button, type ButtonProps } from '@/ui/Button';
import type { Palette } from '@/ui/palettes';
import { TextLink } from '@/ui/TextLink';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import type { PaymentResultLink } from './gatewayLinks';
import { isExactTarget } from './paymentResultRules';
import { subjectLabel } from './paymentResultTexts';
import type { paymentResultWays } from './paymentResultWays';
import type { PaymentResult } from './usePaymentResult';

interface WaysProps {
  link: PaymentResultLink;
  result: PaymentResult;
  ways: ReturnType<typeof paymentResultWays>;
  awaitsAnswers: boolean;
}

const ordersLabel = () => t('عرض طلباتي', 'View my orders');

/** The next step that fits what became of the payment. */
function mainStep({ link, result, ways, awaitsAnswers }: WaysProps): ButtonProps | null {
  const { verdict, failed, signedIn, target, orderId, checkAgain } = result;
  if (failed) return { label: retryLabel(result), onPress: ways.tryAgain };
  if (verdict === 'pending_confirmation') {
    return signedIn
      ? { label: t('تحقق مجدداً', 'Check again'), onPress: checkAgain }
      : {
          label: t('تسجيل الدخول', 'Sign in'),
          // The sign-in leads back here.
          onPress: () => useAuthStore.getState().requestSignIn({ thenOpen: link }),
        };
  }
  if (verdict !== 'success') return null;
  if (target) return { label: subjectLabel(target), onPress: ways.goToPaymentSubject };
  const orderLabel = awaitsAnswers
    ? t('أجب عن أسئلة البائع', "Answer the seller's questions")
    : t('افتح طلبي', 'Open my order');
  return { label: orderId ? orderLabel : ordersLabel(), onPress: ways.goToOrders };
}

function retryLabel({ hire, jobId, target }: PaymentResult): string {
  if (hire === 'not_hired' && jobId) return t('العودة إلى العروض', 'Back to the proposals');
  return target && !isExactTarget(target)
    ? subjectLabel(target)
    : t('أعد محاولة الدفع', 'Try paying again');
}

/** On a small phone, or with large letters, the main step stays in sight at the foot of the screen. */
export function MainStepBar(props: WaysProps) {
  const styles = useThemedStyles(makeStyles);
  const { bottom } = useInsets();
  const main = mainStep(props);
  return (
    main && (
      <View style={[styles.bar, { paddingBottom: bottom + spacing[2] }]}>
        <Button {...main} />
      </View>
    )
  );
}

/** All steps; without the main one where that stands at the foot. */
export function PaymentResultButtons({
  mainAtFoot,
  ...props
}: WaysProps & { mainAtFoot: boolean }) {
  const styles = useThemedStyles(makeStyles);
  const { verdict, failed, signedIn } = props.result;
  if (verdict === 'verifying') return null;
  const main = mainAtFoot ? null : mainStep(props);
  const isUnsure = verdict === 'pending_confirmation' && !failed;
  return (
    <View style={styles.buttons}>
      {isUnsure && !signedIn && (
        <Text style={styles.note}>
          {t(
            'سجّل الدخول بحسابك لنتحقق من حالة الدفع.',
            'Sign in to your account so we can check the payment.',
          )}
        </Text>
      )}
      {main && <Button {...main} />}
      {verdict === 'success' && <AfterSuccess {...props} />}
      {isUnsure && <WhileUnsure {...props} />}
      {failed && (
        <Button
          variant="secondary"
          label={t('التواصل مع الدعم', 'Contact support')}
          onPress={props.ways.goToSupport}
        />
      )}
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

function AfterSuccess({ ways }: WaysProps) {
  return (
    <>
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

function WhileUnsure({ result: { signedIn, target }, ways }: WaysProps) {
  return (
    <>
      {signedIn && (
        <Button
          variant="secondary"
          label={target ? subjectLabel(target) : ordersLabel()}
          onPress={target ? ways.goToPaymentSubject : ways.goToOrders}
        />
      )}
      <Button variant="secondary" label={t('إغلاق', 'Dismiss')} onPress={ways.dismiss} />
    </>
  );
}

const makeStyles = (c: Palette) => ({
  buttons: { gap: spacing[3] },
  note: { ...text.body(c), textAlign: 'center' },
  history: { alignItems: 'center' },
  bar: {
    paddingTop: spacing[2],
    paddingHorizontal: PAGE_SIDE,
    borderTopWidth: 1,
    borderTopColor: c.neutral[200],
  },
});
