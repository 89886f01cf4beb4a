import { View } from 'react-native';
import { servicesApi } from '@/core/api/servicesApi';
import type { ServiceCard } from '@/core/records/services';
import { t } from '@/core/words';
import { RailPlaceholderRow, RailServiceCard } from '@/discover/cards/RailServiceCard';
import { Pill } from '@/ui/Pill';
import type { Palette } from '@/ui/palettes';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { RailHeader } from './RailHeader';
import { openService, RAIL_INSET, RAIL_SIZE, ServiceRail } from './ServiceRail';
import { useRail } from './useRail';

async function loadFeatured(): Promise<ServiceCard[]> {
  const { data } = await servicesApi.list({ promoted: true, page: 1, page_size: RAIL_SIZE });
  return data.filter(({ is_promoted }) => is_promoted);
}

export const useFeatured = () => useRail('home.featured', loadFeatured);

/** Services whose sellers paid for the place. */
export function FeaturedServicesRail() {
  const styles = useThemedStyles(makeStyles);
  const services = useFeatured();
  const [only, second] = services ?? [];
  if (services && !only) return null;
  return (
    <View style={styles.section} testID="home-featured">
      <RailHeader title={t('خدمات مميّزة', 'Featured services')} withLink={services !== null}>
        <Pill tone="warning" label={t('ترويج مدفوع', 'Paid promotion')} />
      </RailHeader>
      {!services || !only ? (
        <View style={styles.inset}>
          <RailPlaceholderRow />
        </View>
      ) : second ? (
        <ServiceRail services={services} source="featured_rail" />
      ) : (
        <View style={styles.inset}>
          <RailServiceCard
            service={only}
            fullWidth
            onPress={() => openService(only, 'featured_rail')}
          />
        </View>
      )}
    </View>
  );
}

const makeStyles = (_c: Palette) => ({
  section: { marginTop: spacing[6] },
  inset: { overflow: 'hidden', paddingHorizontal: RAIL_INSET },
});
