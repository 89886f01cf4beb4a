import { ScrollView, Text, View } from 'react-native';
import { openOn, useOpenScreen } from '@/core/openScreen';
import type { BuyerRequest } from '@/core/records/projects';
import { useBackNavigation } from '@/core/tabPlace';
import { useNow } from '@/core/useNow';
import { contentAlign, formatCount, isAr, t } from '@/core/words';
import { PullToRefresh } from '@/device/PullToRefresh';
import { Button } from '@/ui/Button';
import { EmptyState } from '@/ui/EmptyState';
import { FactsRow } from '@/ui/FactsRow';
import { wholeAmounts } from '@/ui/money';
import type { Palette } from '@/ui/palettes';
import { LINK_AT_FOOT } from '@/ui/pressStyles';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { SectionHeader } from '@/ui/SectionHeader';
import { Spinner } from '@/ui/Spinner';
import { TitleWithStatus } from '@/ui/TitleWithStatus';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, PAGE_SIDE, spacing } from '@/ui/tokens';
import { OfferCard } from './requests/OfferCard';
import {
  canDecideOffer,
  countedDays,
  daysUntilExpiry,
  formatBudgetRange,
  REQUEST_STATUS_META,
  statusMark,
} from './requests/requestRules';
import { type BuyerRequestPage, useBuyerRequest } from './requests/useBuyerRequest';
import { TakeBackLink } from './TakeBackLink';

/** One request for offers; its buyer decides here on what sellers answered. */
export function BuyerRequestDetailScreen({ id }: { id: string }) {
  const styles = useThemedStyles(makeStyles);
  const goBack = useBackNavigation();
  const page = useBuyerRequest(id);
  return (
    <View style={styles.screen}>
      <ScreenHeader title={t('تفاصيل الطلب', 'Request')} onBack={goBack} />
      <Body page={page} />
    </View>
  );
}

function Body({ page }: { page: BuyerRequestPage }) {
  const styles = useThemedStyles(makeStyles);
  const { request } = page;
  if (page.loading) return <Spinner fillsPage />;
  if (!request) {
    return (
      <EmptyState
        tone="error"
        icon="alert"
        title={t('تعذّر تحميل الطلب', 'Could not load this request')}
        body={page.error ?? undefined}
        action={{ label: t('إعادة المحاولة', 'Retry'), onPress: page.reload }}
      />
    );
  }
  return (
    <ScrollView
      contentContainerStyle={styles.content}
      refreshControl={<PullToRefresh refreshing={page.refreshing} onRefresh={page.refresh} />}
    >
      <RequestFacts request={request} page={page} />
      {page.isOwner ? <Offers request={request} page={page} /> : <NotForOthers />}
    </ScrollView>
  );
}

type PartProps = { request: BuyerRequest; page: BuyerRequestPage };

function RequestFacts({ request, page }: PartProps) {
  const styles = useThemedStyles(makeStyles);
  const now = useNow();
  const { title, description } = request;
  return (
    <View style={styles.card}>
      <TitleWithStatus
        title={title}
        status={statusMark(REQUEST_STATUS_META, request.status, 'muted')}
        style={styles.title}
        role="heading"
      />
      <Text style={styles.budget}>
        {wholeAmounts(formatBudgetRange(request.budget_min, request.budget_max, isAr))}
      </Text>
      <FactsRow facts={timeFacts(request, now)} style={styles.meta} />
      <Text style={[styles.body, { textAlign: contentAlign(description) }]}>{description}</Text>
      {page.isOwner && request.status === 'open' && (
        <View style={styles.cancel}>
          <TakeBackLink
            spoken={t('إلغاء الطلب', 'Cancel request')}
            label={t('إلغاء الطلب', 'Cancel request')}
            busy={page.cancelling}
            onPress={() => void page.cancel()}
          />
        </View>
      )}
    </View>
  );
}

function timeFacts({ delivery_days, status, expires_at }: BuyerRequest, now: number) {
  const delivery = countedDays(delivery_days);
  const daysLeft = status === 'open' ? daysUntilExpiry(expires_at, now) : 0;
  const left = countedDays(daysLeft);
  return [
    t(`التسليم خلال ${delivery}`, `Delivery in ${delivery}`),
    daysLeft > 0 && t(`ينتهي خلال ${left}`, `closes in ${left}`),
  ];
}

function Offers({ request, page }: PartProps) {
  const styles = useThemedStyles(makeStyles);
  const openScreen = useOpenScreen();
  const { offers, deciding } = page;
  const count = offers.length > 0 ? ` (${formatCount(offers.length)})` : '';
  return (
    <>
      <SectionHeader title={t('العروض المستلمة', 'Offers received') + count} />
      {offers.length === 0 && (
        <Text style={styles.body}>
          {request.status === 'open'
            ? t(
                'لا توجد عروض بعد. سنُبلغك حين يصل عرض.',
                "No offers yet. We'll notify you when one arrives.",
              )
            : t('لم تصل عروض على هذا الطلب.', 'This request received no offers.')}
        </Text>
      )}
      {offers.map((offer) => (
        <OfferCard
          key={offer.id}
          offer={offer}
          canDecide={canDecideOffer(offer, request)}
          busy={deciding === offer.id}
          resting={deciding !== null}
          onAccept={() => void page.accept(offer)}
          onDecline={() => void page.decline(offer)}
          onOpenSeller={(username) => openScreen({ kind: 'freelancer_profile', username })}
          onOpenService={(slug) => openOn('browse', { kind: 'service_detail', slug })}
        />
      ))}
    </>
  );
}

function NotForOthers() {
  const styles = useThemedStyles(makeStyles);
  const openScreen = useOpenScreen();
  return (
    <View style={styles.card}>
      <Text style={styles.body}>
        {t(
          'العروض على هذا الطلب يراها المشتري وحده.',
          'Only the buyer can see the offers on this request.',
        )}
      </Text>
      <Button
        label={t('تصفّح المشاريع', 'Browse projects')}
        variant="outline"
        size="sm"
        onPress={() => openScreen({ kind: 'job_list' })}
      />
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
  content: { gap: spacing[4], paddingHorizontal: PAGE_SIDE, paddingVertical: spacing[4] },
  card: { ...cardFace(c), gap: spacing[2], padding: spacing[4] },
  title: text.title(c),
  budget: { ...text.heading(c), color: c.brand[700] },
  meta: text.note(c),
  body: text.body(c),
  cancel: { alignItems: 'flex-start', ...LINK_AT_FOOT },
});
