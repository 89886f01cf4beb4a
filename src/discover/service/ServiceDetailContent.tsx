import { ScrollView, Text, View } from 'react-native';
import { useOpenScreen } from '@/core/openScreen';
import type { Service } from '@/core/records/services';
import { contentAlign, spokenList, t } from '@/core/words';
import { PullToRefresh } from '@/device/PullToRefresh';
import { BelowFold } from '@/ui/BelowFold';
import { Icon } from '@/ui/Icon';
import { PressSurface } from '@/ui/Press';
import { publicPackages } from '@/ui/packageTexts';
import type { Palette } from '@/ui/palettes';
import { formatSellerLevel } from '@/ui/people/sellerLevel';
import { SectionErrorBoundary } from '@/ui/SectionErrorBoundary';
import { SectionHeader } from '@/ui/SectionHeader';
import { Sections } from '@/ui/Sections';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, PAGE_SIDE, radii, spacing } from '@/ui/tokens';
import { cardSellerName } from '../cards/cardTexts';
import { PublicReviewsSection } from '../reviews/PublicReviewsSection';
import { AddonsSection } from './AddonCard';
import { ContactSellerLink } from './ContactSellerLink';
import { DeliverablesBlock } from './DeliverablesBlock';
import { FaqAccordion } from './FaqAccordion';
import { FreelancerBlock, ONLINE_NOW, useIsOnline } from './FreelancerBlock';
import { PackageCard } from './PackageCard';
import { ServiceImageGallery } from './ServiceImageGallery';
import { ServiceOwnerPanel } from './ServiceOwnerPanel';
import { ServiceTitleBlock } from './ServiceTitleBlock';
import { galleryImages } from './serviceDetailRules';

type ServiceDetailContentProps = {
  service: Service;
  isOwner: boolean;
  refreshing: boolean;
  onRefresh: () => void;
  contactBusy: boolean;
  onContact: () => void;
  onChoosePackage: (packageId: string) => void;
  /** Empty space at the end, for what lies over the page. */
  roomBelow: number;
};

export function ServiceDetailContent({
  service,
  isOwner,
  refreshing,
  onRefresh,
  contactBusy,
  onContact,
  onChoosePackage,
  roomBelow,
}: ServiceDetailContentProps) {
  const styles = useThemedStyles(makeStyles);
  const orderable = !isOwner && !service.at_capacity;
  return (
    <ScrollView refreshControl={<PullToRefresh refreshing={refreshing} onRefresh={onRefresh} />}>
      <SectionErrorBoundary name="service-gallery">
        <ServiceImageGallery images={galleryImages(service)} />
      </SectionErrorBoundary>
      <Sections name="service" drawn={service} style={styles.sections}>
        <ServiceTitleBlock service={service} />
        {isOwner && <ServiceOwnerPanel service={service} />}
        {service.freelancer && <SellerLink seller={service.freelancer} />}
        <View style={styles.section}>
          <SectionHeader title={t('وصف الخدمة', 'About this service')} />
          <Text style={[styles.description, { textAlign: contentAlign(service.description) }]}>
            {service.description}
          </Text>
        </View>
        <BelowFold>
          <Sections name="service" drawn={service}>
            <DeliverablesBlock deliverables={service.deliverables} />
            {service.packages.length > 0 && (
              <View style={styles.section}>
                <SectionHeader title={t('الباقات', 'Packages')} />
                {publicPackages(service.packages).map((pkg) => (
                  <PackageCard
                    key={pkg.id}
                    pkg={pkg}
                    onPress={orderable ? () => onChoosePackage(pkg.id) : undefined}
                  />
                ))}
              </View>
            )}
            {!isOwner && service.freelancer && (
              <ContactSellerLink busy={contactBusy} onPress={onContact} />
            )}
            <AddonsSection addons={service.addons} />
            {service.faq.length > 0 && (
              <View style={styles.section}>
                <SectionHeader title={t('الأسئلة الشائعة', 'Frequently asked questions')} />
                <FaqAccordion entries={service.faq} />
              </View>
            )}
            <PublicReviewsSection
              source={{ kind: 'service', serviceId: service.id }}
              title={t('تقييمات هذه الخدمة', 'Reviews of this service')}
              knownTotal={service.reviews_count}
            />
            {isOwner && (
              <Text style={styles.ownNote}>
                {t(
                  'هذه خدمتك. لا يمكنك تقديم طلب على خدمتك الخاصة.',
                  "This is your own service. You can't place an order on it.",
                )}
              </Text>
            )}
          </Sections>
        </BelowFold>
      </Sections>
      <View style={{ height: roomBelow }} />
    </ScrollView>
  );
}

function SellerLink({ seller }: { seller: NonNullable<Service['freelancer']> }) {
  const styles = useThemedStyles(makeStyles);
  const openScreen = useOpenScreen();
  const online = useIsOnline(seller);
  const { username } = seller;
  const name = username || cardSellerName(seller);
  return (
    <PressSurface
      accessibilityLabel={t(`عرض ملف ${name}`, `View ${name}'s profile`)}
      accessibilityHint={spokenList([
        cardSellerName(seller),
        online && ONLINE_NOW,
        seller.seller_level && formatSellerLevel(seller.seller_level),
      ])}
      onPress={() => openScreen({ kind: 'freelancer_profile', username })}
      style={styles.seller}
    >
      <FreelancerBlock freelancer={seller} online={online} />
      <Icon name="chevron-forward" size={18} tone="subtle" />
    </PressSurface>
  );
}

const makeStyles = (c: Palette) => ({
  sections: { gap: spacing[6], padding: PAGE_SIDE },
  section: { gap: spacing[3] },
  seller: {
    ...cardFace(c),
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[2],
    padding: spacing[3],
  },
  description: text.body(c),
  ownNote: {
    ...text.body(c),
    padding: spacing[4],
    backgroundColor: c.neutral[100],
    borderRadius: radii.xl,
  },
});
