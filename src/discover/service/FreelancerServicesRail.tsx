import { FlatList, View } from 'react-native';
import { servicesApi } from '@/core/api/servicesApi';
import { useServerRead } from '@/core/reads/serverRead';
import type { ServiceCard } from '@/core/records/services';
import { t } from '@/core/words';
import { useRtlSafeCells } from '@/ui/lists/useRtlSafeCells';
import type { Palette } from '@/ui/palettes';
import { SectionHeader } from '@/ui/SectionHeader';
import { Spinner } from '@/ui/Spinner';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import { RailServiceCard } from '../cards/RailServiceCard';

const MOST_CARDS = 20;

type FreelancerServicesRailProps = {
  freelancerId: string;
  onPressService: (slug: string) => void;
};

/** What a seller offers, the most ordered first; nothing for who offers nothing. */
export function FreelancerServicesRail({
  freelancerId,
  onPressService,
}: FreelancerServicesRailProps) {
  const styles = useThemedStyles(makeStyles);
  const cells = useRtlSafeCells();
  const services = useSellerServices(freelancerId);
  if (!services) {
    return <Spinner />;
  }
  if (services.length === 0) return null;
  return (
    <View>
      <SectionHeader title={t('الخدمات المنشورة', 'Published services')} />
      <FlatList
        horizontal
        data={services}
        keyExtractor={keyOf}
        renderItem={({ item }) => (
          <RailServiceCard service={item} onPress={() => onPressService(item.slug)} hideSeller />
        )}
        showsHorizontalScrollIndicator={false}
        style={styles.rail}
        contentContainerStyle={styles.railContent}
        {...cells}
        initialNumToRender={MOST_CARDS}
      />
    </View>
  );
}

const keyOf = (service: ServiceCard) => service.id;

/** Null until there is something to tell. */
function useSellerServices(freelancerId: string): ServiceCard[] | null {
  const { value, error } = useServerRead(`seller-services:${freelancerId}`, {
    async ask() {
      const { data } = await servicesApi.list({
        freelancer_id: freelancerId,
        sort_by: 'orders',
        page_size: MOST_CARDS,
      });
      return data;
    },
    keptMs: Number.POSITIVE_INFINITY,
  });
  return value ?? (error === null ? null : []);
}

const makeStyles = (_colors: Palette) => ({
  // From edge to edge of the page.
  rail: { marginTop: spacing[3], marginHorizontal: -PAGE_SIDE },
  railContent: { gap: spacing[3], paddingHorizontal: PAGE_SIDE },
});
