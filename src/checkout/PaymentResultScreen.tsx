import {
  ActivityIndicator,
  ScrollView,
  Text,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { recallLastKnown } from '@/core/live/lastKnown';
import { orderKey } from '@/core/orders/orderMemory';
import type { ServiceOrder } from '@/core/records/orders';
import { useAuthStore } from '@/core/session/authStore';
import { isAr, t } from '@/core/words';
import { announced } from '@/device/announced';
import { fontScale } from '@/device/fontScale';
import { useInsets } from '@/device/insets';
import { Icon } from '@/ui/Icon';
import { IconButton } from '@/ui/IconButton';
import type { Palette } from '@/ui/palettes';
import { useLedTo, useReadNext } from '@/ui/readingPlace';
import { SelectableText } from '@/ui/SelectableText';
import { TextLink } from '@/ui/TextLink';
import { text } from '@/ui/text';
import { useColors, useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, radii, spacing } from '@/ui/tokens';
import { ExitReasonPrompt } from './ExitReasonPrompt';
import type { PaymentResultLink } from './gatewayLinks';
import { PaymentFailureNotes } from './PaymentFailureNotes';
import { MainStepBar, PaymentResultButtons } from './PaymentResultButtons';
import { shortPaymentRef } from './paymentConfirmation';
import { paidOrderAwaitsAnswers, paymentRecapLine } from './paymentResultRules';
import { paymentResultWords, type ResultWords } from './paymentResultTexts';
import { paymentResultWays } from './paymentResultWays';
import { type PaymentResult, usePaymentResult } from './usePaymentResult';

/** Where every payment ends: what the server confirms of it, and the way on. */
export function PaymentResultScreen() {
  const link = useAuthStore((state) => state.pendingDeepLink);
  if (link?.kind !== 'payment_result') return null;
  // Another payment's result knows nothing of the one before.
  return <Result key={link.orderId ?? ''} link={link} />;
}

/** What the longest words take with the main button below them, at the usual size of letters. */
const ROOM_FOR_ALL = 660;

function Result({ link }: { link: PaymentResultLink }) {
  const styles = useThemedStyles(makeStyles);
  const { top, bottom } = useInsets();
  const result = usePaymentResult(link);
  const ways = paymentResultWays(result);
  const { reference, verdict, order, orderId, outcome } = result;

  const awaitsAnswers = paidOrderAwaitsAnswers(order, reference);
  const payBy = order?.pay_by ?? null;
  const words = paymentResultWords({ ...result, awaitsAnswers, payBy });
  const recap =
    verdict === 'success' &&
    paymentRecapLine({
      amount: outcome?.amount ?? order?.price_paid,
      provider: outcome?.provider,
      ar: isAr,
    });
  // The page below knew it before the line died.
  const known = order ?? (orderId ? recallLastKnown<ServiceOrder>(orderKey(orderId)) : null);
  const orderNumber = known?.public_ref || (orderId && shortPaymentRef(reference));
  const referenceLine = orderNumber && `${t('مرجع الطلب:', 'Order ref:')} ${orderNumber}`;
  const steps = { link, result, ways, awaitsAnswers };
  const message = useReadNext<View>();
  const led = useLedTo(words.title);
  const mainAtFoot = useWindowDimensions().height / fontScale() < ROOM_FOR_ALL;
  return (
    <View style={[styles.screen, { paddingTop: top }]}>
      <View style={styles.bar}>
        <IconButton icon="close" label={t('إغلاق', 'Close')} onPress={ways.goHome} />
      </View>
      <ScrollView contentContainerStyle={[styles.content, { paddingBottom: bottom + spacing[6] }]}>
        <View style={styles.message}>
          <Badge tone={words.tone} verifying={verdict === 'verifying'} />
          <View ref={message} {...announced} {...led}>
            <Text style={[styles.title, styles[words.tone]]} role="heading" aria-level={1}>
              {words.title}
            </Text>
            <Text style={styles.body}>{words.body}</Text>
          </View>
          {recap && <Text style={styles.recap}>{recap}</Text>}
          <WayWhileVerifying result={result} ways={ways} />
          {result.failed && <PaymentFailureNotes link={link} result={result} />}
          {referenceLine && (
            <View style={styles.reference}>
              <SelectableText style={styles.referenceText}>{referenceLine}</SelectableText>
            </View>
          )}
        </View>
        <PaymentResultButtons {...steps} mainAtFoot={mainAtFoot} />
        {result.failed && reference && <ExitReasonPrompt reference={reference} surface="result" />}
      </ScrollView>
      {mainAtFoot && <MainStepBar {...steps} />}
    </View>
  );
}

const ICONS = { success: 'check', danger: 'close', warning: 'hourglass' } as const;

function Badge({ tone, verifying }: { tone: ResultWords['tone']; verifying: boolean }) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  return (
    <View style={[styles.badge, { backgroundColor: colors[tone][100] }]} aria-hidden>
      {verifying ? (
        <ActivityIndicator size="large" color={colors.warning[700]} />
      ) : (
        <Icon name={ICONS[tone]} size={40} color={colors[tone][700]} />
      )}
    </View>
  );
}

/** Nobody has to wait here for the server's answer. */
function WayWhileVerifying({
  result: { verdict, signedIn, orderId, tipOrderId },
  ways,
}: {
  result: PaymentResult;
  ways: ReturnType<typeof paymentResultWays>;
}) {
  if (verdict !== 'verifying' || !signedIn || !(orderId || tipOrderId)) return null;
  return (
    <View style={linkPlace}>
      <TextLink onPress={tipOrderId ? ways.goToPaymentSubject : ways.goToOrders}>
        {t('الذهاب إلى طلبي', 'Go to my order')}
      </TextLink>
    </View>
  );
}

const linkPlace: ViewStyle = { alignItems: 'center' };

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[0] },
  bar: { flexDirection: 'row', justifyContent: 'flex-end', padding: spacing[2] },
  content: { flexGrow: 1, paddingHorizontal: PAGE_SIDE, gap: spacing[4] },
  // In the middle of what the buttons leave, which lie at the thumb.
  message: { flexGrow: 1, justifyContent: 'center', gap: spacing[4] },
  badge: {
    alignSelf: 'center',
    width: 88,
    height: 88,
    borderRadius: radii.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
  // The mark below the first word hangs deeper than any tail.
  title: { ...text.display(c), paddingBottom: spacing[1], textAlign: 'center' },
  success: { color: c.success[700] },
  danger: { color: c.danger[700] },
  warning: { color: c.warning[700] },
  body: { ...text.body(c), textAlign: 'center' },
  recap: { ...text.heading(c), textAlign: 'center' },
  reference: {
    alignSelf: 'center',
    paddingVertical: spacing[1],
    paddingHorizontal: spacing[3],
    borderRadius: radii.full,
    backgroundColor: c.neutral[100],
  },
  referenceText: text.note(c),
});
