import { useEffect } from 'react';
import { FlatList, View } from 'react-native';
import { servicesApi } from '@/core/api/servicesApi';
import { listSnapshotGeneration } from '@/core/listSnapshots';
import { useLastKnown } from '@/core/live/lastKnown';
import type { ServiceCard } from '@/core/records/services';
import { useReconnectRefetch } from '@/core/useReconnectRefetch';
import { t } from '@/core/words';
import { useRaceGuard } from '@/ui/lists/raceGuard';
import { useRtlSafeCells } from '@/ui/lists/useRtlSafeCells';
import type { Palette } from '@/ui/palettes';
import { SectionHeader } from '@/ui/SectionHeader';
import { Spinner } from '@/ui/Spinner';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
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

function useSellerServices(freelancerId: string): ServiceCard[] | null {
  const held = useLastKnown<ServiceCard[] | null>(`seller-services:${freelancerId}`, null);
  const race = useRaceGuard();
  const load = async () => {
    const ticket = race.begin();
    const askedIn = listSnapshotGeneration();
    const answer = await servicesApi
      .list({ freelancer_id: freelancerId, sort_by: 'orders', page_size: MOST_CARDS })
      .catch(() => null);
    if (race.isStale(ticket)) return;
    if (answer) held.set(answer.data, askedIn);
    else if (!held.known) held.set([], askedIn);
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: one load for each seller
  useEffect(() => {
    void load();
    return () => void race.begin();
  }, [freelancerId]);
  useReconnectRefetch(load);
  return held.value;
}

const makeStyles = (_colors: Palette) => ({
  // From edge to edge of the page.
  rail: { marginTop: spacing[3], marginHorizontal: -spacing[4] },
  railContent: { gap: spacing[3], paddingHorizontal: spacing[4] },
});
