import { Text, View } from 'react-native';
import { servicesApi } from '@/core/api/servicesApi';
import { useLivePresence } from '@/core/live/presence';
import { ALL_SERVICES, openBrowse } from '@/core/openScreen';
import type { ServiceCard } from '@/core/records/services';
import { t } from '@/core/words';
import { fontScale } from '@/device/fontScale';
import { RailPlaceholderRow } from '@/discover/cards/RailServiceCard';
import { Icon } from '@/ui/Icon';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import { RailHeader, VIEW_ALL_LABEL } from './RailHeader';
import { RAIL_INSET, RAIL_SIZE, ServiceRail } from './ServiceRail';
import { useRail } from './useRail';

const FEWEST_SERVICES = 3;
const BROWSE_ALL_WIDTH = 120;

async function loadTrending(): Promise<ServiceCard[]> {
  return (await servicesApi.list({ sort_by: 'orders', page_size: RAIL_SIZE })).data;
}

export function TrendingServicesRail() {
  const styles = useThemedStyles(makeStyles);
  const services = useRail('home.trending', loadTrending);
  const presence = useLivePresence(services?.map(({ freelancer }) => freelancer?.id) ?? []);
  if (services && services.length < FEWEST_SERVICES) return null;
  return (
    <View style={styles.section} testID="home-trending">
      <RailHeader title={t('جديد على نوفيل', 'New on Nuvel')} withLink={services !== null}>
        <Text style={styles.subtitle}>
          {t('خدمات نُشرت مؤخراً على نوفيل', 'Recently published services on Nuvel')}
        </Text>
      </RailHeader>
      {services ? (
        <ServiceRail
          services={services}
          source="catalog"
          isOnline={(sellerId) => presence[sellerId ?? '']?.online}
          footer={<BrowseAllCard />}
        />
      ) : (
        <View style={styles.inset}>
          <RailPlaceholderRow />
        </View>
      )}
    </View>
  );
}

function BrowseAllCard() {
  const styles = useThemedStyles(makeStyles);
  return (
    <PressSurface
      role="link"
      accessibilityLabel={VIEW_ALL_LABEL}
      testID="home-browse-all"
      onPress={() => openBrowse(ALL_SERVICES)}
      style={[styles.browseAll, { width: BROWSE_ALL_WIDTH * fontScale() }]}
    >
      <Icon name="arrow-forward" size={24} tone="brand" />
      <Text style={styles.browseAllText} maxFontSizeMultiplier={1.3}>
        {t('تصفّح كل الخدمات', 'Browse all services')}
      </Text>
    </PressSurface>
  );
}

const makeStyles = (c: Palette) => ({
  section: { marginTop: spacing[6] },
  inset: { overflow: 'hidden', paddingHorizontal: RAIL_INSET },
  subtitle: text.note(c),
  browseAll: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing[2],
    marginStart: spacing[3],
    padding: spacing[3],
    borderRadius: radii.xl,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: c.neutral[300],
  },
  browseAllText: { ...text.note(c), color: c.neutral[800], textAlign: 'center' },
});
