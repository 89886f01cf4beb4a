import { useState } from 'react';
import { View } from 'react-native';
import { OrderModal } from '@/checkout/OrderModal';
import type { Service } from '@/core/records/services';
import { useAuthStore, whenSignedIn } from '@/core/session/authStore';
import { useBackNavigation } from '@/core/tabPlace';
import { t } from '@/core/words';
import { EmptyState } from '@/ui/EmptyState';
import type { Palette } from '@/ui/palettes';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { DetailSkeleton } from '@/ui/Skeleton';
import { useThemedStyles } from '@/ui/theme';
import { cardSellerName } from '../cards/cardTexts';
import { FavoriteButton } from '../favorites/FavoriteButton';
import { useFavoritesIndex } from '../favorites/favoritesStore';
import { PreOrderDmModal } from '../firstContact/PreOrderDmModal';
import { ModerationMenu } from '../moderation/ModerationMenu';
import { ServiceDetailContent } from './ServiceDetailContent';
import { orderBarRoom, ServiceOrderBar } from './ServiceOrderBar';
import { ShareServiceButton } from './ShareServiceButton';
import { isOwnerOf, lowestPrice } from './serviceDetailRules';
import { useContactSeller } from './useContactSeller';
import { useServiceDetail } from './useServiceDetail';

type OrderSheet = { visible: boolean; packageId: string | null };

/** The public page of one service; its seller finds the moderation state in place of the order bar. */
export function ServiceDetailScreen({ slug, source }: { slug: string; source?: string }) {
  const styles = useThemedStyles(makeStyles);
  const leave = useBackNavigation();
  const userId = useAuthStore((state) => state.user?.id);
  const detail = useServiceDetail(slug, source);
  const { service, loading, refreshing, error, reload, refresh } = detail;
  const contact = useContactSeller(service);
  const [orderSheet, setOrderSheet] = useState<OrderSheet>({ visible: false, packageId: null });

  useFavoritesIndex('service');

  const [barHeight, setBarHeight] = useState(0);

  const order = (packageId: string | null) =>
    whenSignedIn(() => {
      setOrderSheet({ visible: true, packageId });
      // The price that the buyer agrees to is today's.
      detail.reloadQuietly();
    });
  const isOwner = service !== null && isOwnerOf(service, userId);
  const seller = service?.freelancer;

  return (
    <View style={styles.screen}>
      <ScreenHeader
        onBack={leave}
        trailing={service && <PageActions service={service} onBlocked={leave} />}
      />
      <View style={styles.body}>
        {loading ? (
          <DetailSkeleton />
        ) : error !== null || !service ? (
          <EmptyState
            tone="error"
            icon="alert"
            title={t('تعذّر تحميل الخدمة', 'Could not load service')}
            body={error ?? t('غير متوفّر', 'Unavailable')}
            action={{ label: t('إعادة المحاولة', 'Try again'), onPress: reload }}
            secondaryAction={{ label: t('عودة', 'Back'), onPress: leave }}
          />
        ) : (
          <ServiceDetailContent
            service={service}
            isOwner={isOwner}
            refreshing={refreshing}
            onRefresh={refresh}
            contactBusy={contact.busy}
            onContact={contact.contact}
            onChoosePackage={order}
            roomBelow={isOwner ? 0 : orderBarRoom(service.at_capacity, barHeight)}
          />
        )}
        {service && !isOwner && (
          <ServiceOrderBar
            price={lowestPrice(service)}
            atCapacity={service.at_capacity}
            onOrder={() => order(null)}
            onHeight={setBarHeight}
          />
        )}
      </View>
      {service && (
        <OrderModal
          visible={orderSheet.visible}
          service={service}
          initialPackageId={orderSheet.packageId}
          readNow={detail.readNow}
          onClose={() => setOrderSheet((sheet) => ({ ...sheet, visible: false }))}
        />
      )}
      {service && seller && (
        <PreOrderDmModal
          visible={contact.sheetVisible}
          freelancerId={seller.id}
          serviceId={service.id}
          freelancerName={cardSellerName(seller)}
          serviceTitle={service.title}
          onClose={contact.closeSheet}
          onSent={contact.openSent}
        />
      )}
    </View>
  );
}

function PageActions({ service, onBlocked }: { service: Service; onBlocked: () => void }) {
  const seller = service.freelancer;
  return (
    <>
      {service.slug && service.status === 'active' && (
        <ShareServiceButton title={service.title} slug={service.slug} serviceId={service.id} />
      )}
      <FavoriteButton targetType="service" targetId={service.id} ownerUserId={seller?.id} />
      {seller && (
        <ModerationMenu
          targetUser={{
            id: seller.id,
            name: `${seller.first_name ?? ''} ${seller.last_name ?? ''}`.trim(),
          }}
          serviceId={service.id}
          onBlocked={onBlocked}
        />
      )}
    </>
  );
}

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
  body: { flex: 1 },
});
