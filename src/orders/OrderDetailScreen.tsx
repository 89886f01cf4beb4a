import { useRef } from 'react';
import { ScrollView, Text, View } from 'react-native';
import type { ServiceOrder } from '@/core/records/orders';
import { useBackNavigation } from '@/core/tabPlace';
import { isAr, t } from '@/core/words';
import { announced, announcedAlert } from '@/device/announced';
import { PullToRefresh } from '@/device/PullToRefresh';
import { OrderExtension } from '@/order-actions/OrderExtension';
import { UnderReviewNote } from '@/order-actions/UnderReviewNote';
import { Button } from '@/ui/Button';
import { EmptyState } from '@/ui/EmptyState';
import { KeyboardAvoidingBody } from '@/ui/KeyboardAvoidingBody';
import { leadTo } from '@/ui/leadTo';
import type { Palette } from '@/ui/palettes';
import { useFieldsScroll } from '@/ui/revealFocusedField';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { Sections } from '@/ui/Sections';
import { DetailSkeleton } from '@/ui/Skeleton';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, radii, spacing } from '@/ui/tokens';
import { CancellationNote } from './CancellationNote';
import { CounterpartySection } from './CounterpartySection';
import { orderPaymentState } from './cancellationWords';
import { DeliveriesSection } from './DeliveriesSection';
import { AwaitedDispute, DisputeSection } from './DisputeSection';
import { shouldShowDeliveries } from './deliveryList';
import { MainActionBar, useMainActionAtFoot } from './MainAction';
import { OrderBriefBox } from './OrderBriefBox';
import { AddonsSection, AnswersSection, DatesSection, ReviewLine } from './OrderFacts';
import { OrderHead, useCoverHeight, useHeadGap } from './OrderHead';
import { OrderSheets } from './OrderSheets';
import { OrderWhatNowCard } from './OrderWhatNowCard';
import type { OrderPart } from './orderNextStep';
import { partyName } from './orderTexts';
import { PaymentSummary } from './PaymentSummary';
import { useOrderActions } from './useOrderActions';
import { type OrderPage, useOrderPage } from './useOrderPage';

/** The page of one order, for its buyer and for its seller. */
export function OrderDetailScreen({ id }: { id: string }) {
  const styles = useThemedStyles(makeStyles);
  const goBack = useBackNavigation();
  const page = useOrderPage(id);
  return (
    <View style={styles.screen}>
      <ScreenHeader onBack={goBack} />
      <PageBody page={page} onBack={goBack} />
    </View>
  );
}

function PageBody({ page, onBack }: { page: OrderPage; onBack: () => void }) {
  const coverHeight = useCoverHeight();
  const back = { label: t('عودة', 'Back'), onPress: onBack };
  if (page.loading) return <DetailSkeleton coverHeight={coverHeight} />;
  if (page.error !== null) {
    return (
      <EmptyState
        tone="error"
        icon="alert"
        title={t('تعذّر تحميل الطلب', 'Could not load order')}
        body={page.error}
        action={{ label: t('إعادة المحاولة', 'Try again'), onPress: page.reload }}
        secondaryAction={back}
      />
    );
  }
  if (page.order) return <LoadedOrder page={page} order={page.order} />;
  return (
    <EmptyState
      icon="search-off"
      title={t('الطلب غير موجود', 'Order not found')}
      body={t(
        'قد يكون هذا الطلب لمستخدم آخر أو تمّ حذفه.',
        'This order may belong to another user or has been removed.',
      )}
      action={back}
    />
  );
}

function LoadedOrder({ page, order }: { page: OrderPage; order: ServiceOrder }) {
  const styles = useThemedStyles(makeStyles);
  const scroll = useFieldsScroll();
  const gap = useHeadGap();
  const whatNow = useRef<View>(null);
  const disputeTitle = useRef<Text>(null);
  const deliveriesTitle = useRef<Text>(null);
  const leadDown = (part: OrderPart) => {
    const title = part === 'dispute' ? disputeTitle : deliveriesTitle;
    void leadTo(title.current, scroll.ref.current);
  };
  const { side, dispute, deliveries } = page;
  const leadToOutcome = () => void leadTo(whatNow.current, scroll.ref.current);
  const actions = useOrderActions(order, side, page, leadToOutcome);
  const atFoot = useMainActionAtFoot(order, side, page.main);
  const buying = side === 'buying';
  const otherName = counterpartyName(order, buying);
  const { note, unpaid } = orderPaymentState(order, side, isAr, page.payment);
  return (
    <KeyboardAvoidingBody style={styles.page}>
      <ScrollView
        {...scroll}
        refreshControl={<PullToRefresh refreshing={page.refreshing} onRefresh={page.refresh} />}
        keyboardShouldPersistTaps="handled"
      >
        <Sections name="order-head" drawn={order}>
          <OrderHead order={order} />
        </Sections>
        <Sections name="order" drawn={order} style={[styles.blocks, { paddingTop: gap }]}>
          {page.outdated && <OutdatedNote onRetry={page.refresh} />}
          <OrderWhatNowCard
            place={whatNow}
            order={order}
            side={side}
            page={page}
            actions={actions}
            counterpartyName={otherName}
            leadTo={leadDown}
          >
            {note && (
              <CancellationNote note={note} orderAgainSlug={buying ? order.service?.slug : null} />
            )}
            <ReviewLine order={order} />
          </OrderWhatNowCard>
          {buying && order.brief_open && (
            <OrderBriefBox orderId={order.id} sellerId={order.freelancer_id} />
          )}
          {order.frozen_at && <UnderReviewNote />}
          {side && (
            <OrderExtension
              order={order}
              isSeller={side === 'selling'}
              onAnswered={leadToOutcome}
            />
          )}
          {page.stillConfirming && !page.isConfirming && (
            <StillConfirming onCheck={page.checkAgain} />
          )}
          {page.disputeAwaited && <AwaitedDispute orderId={order.id} />}
          {dispute && (
            <DisputeSection
              orderId={order.id}
              dispute={dispute}
              side={side}
              titleRef={disputeTitle}
            />
          )}
          {side && <CounterpartySection order={order} side={side} />}
          <PaymentSummary
            order={order}
            side={side}
            unpaid={unpaid}
            split={dispute?.status === 'resolved_split'}
          />
          <AddonsSection addons={order.addons} />
          <AnswersSection order={order} side={side} />
          {deliveries && shouldShowDeliveries(order) && (
            <DeliveriesSection deliveries={deliveries} titleRef={deliveriesTitle} />
          )}
          <DatesSection order={order} unpaid={unpaid} />
        </Sections>
      </ScrollView>
      {atFoot && <MainActionBar order={order} side={side} main={page.main} actions={actions} />}
      {side && (
        <OrderSheets
          order={order}
          side={side}
          page={page}
          actions={actions}
          counterpartyName={otherName}
        />
      )}
    </KeyboardAvoidingBody>
  );
}

function counterpartyName(order: ServiceOrder, buying: boolean): string {
  return buying
    ? partyName(order.service?.freelancer) || t('البائع', 'the seller')
    : partyName(order.client) || t('المشتري', 'the buyer');
}

/** What is shown was remembered, and the server could not be asked. */
const OutdatedNote = ({ onRetry }: { onRetry: () => void }) => (
  <Notice isAlert button={t('إعادة المحاولة', 'Try again')} onPress={onRetry}>
    {t(
      'تعذّر تحديث الطلب. ما تراه قد يكون قديماً.',
      "Couldn't refresh this order. What you see may be out of date.",
    )}
  </Notice>
);

const StillConfirming = ({ onCheck }: { onCheck: () => void }) => (
  <Notice button={t('تحقق مجدداً', 'Check again')} onPress={onCheck}>
    {t(
      'لا يزال قيد التأكيد؟ إن كنت قد دفعت فلا تدفع مرة أخرى، سنحدّث طلبك فور وصول التأكيد.',
      "Still confirming? If you paid, don't pay again. Your order updates as soon as the confirmation arrives.",
    )}
  </Notice>
);

type NoticeProps = { isAlert?: boolean; children: string; button: string; onPress: () => void };

function Notice({ isAlert = false, children, button, onPress }: NoticeProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.notice} {...(isAlert ? announcedAlert : announced)}>
      <Text style={styles.noticeText}>{children}</Text>
      <Button label={button} variant="secondary" size="sm" fullWidth={false} onPress={onPress} />
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
  page: { flex: 1 },
  blocks: { gap: spacing[5], paddingHorizontal: PAGE_SIDE, paddingBottom: spacing[5] },
  notice: {
    alignItems: 'flex-start',
    gap: spacing[2],
    padding: spacing[4],
    borderRadius: radii.xl,
    backgroundColor: c.warning[50],
  },
  noticeText: text.body(c),
});
