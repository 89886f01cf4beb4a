import { type ReactElement, useDeferredValue } from 'react';
import { FlatList, View } from 'react-native';
import { openOn } from '@/core/openScreen';
import type { ServiceCard } from '@/core/records/services';
import { RailServiceCard } from '@/discover/cards/RailServiceCard';
import { useRtlSafeCells } from '@/ui/lists/useRtlSafeCells';
import { PAGE_SIDE, spacing } from '@/ui/tokens';

export const RAIL_SIZE = 10;
/** Cards that a phone's width shows of a rail at its start. */
const FIRST_CARDS = 3;
export const RAIL_INSET = PAGE_SIDE;

type ServiceRailProps = {
  services: ServiceCard[];
  /** Told to the service page, which counts its visits by where they come from. */
  source: 'featured_rail' | 'catalog';
  /** By seller; without an answer, the card's own record decides. */
  isOnline?: (sellerId: string | undefined) => boolean | undefined;
  footer?: ReactElement;
};

export function ServiceRail({ services, source, isOnline, footer }: ServiceRailProps) {
  const cells = useRtlSafeCells();
  // The others follow once the page stands, and give way to the user's touches.
  const drawn = useDeferredValue(services, services.slice(0, FIRST_CARDS));
  return (
    <FlatList
      horizontal
      data={drawn}
      keyExtractor={keyOf}
      renderItem={({ item }) => (
        <RailServiceCard
          service={item}
          online={isOnline?.(item.freelancer?.id)}
          onPress={() => openService(item, source)}
        />
      )}
      ItemSeparatorComponent={Separator}
      ListFooterComponent={footer}
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={content}
      {...cells}
      initialNumToRender={RAIL_SIZE}
    />
  );
}

export function openService({ slug }: ServiceCard, source: ServiceRailProps['source']): void {
  openOn('browse', { kind: 'service_detail', slug, source });
}

const keyOf = (service: ServiceCard) => service.id;
const Separator = () => <View style={gap} />;

const gap = { width: spacing[3] };
const content = { paddingHorizontal: RAIL_INSET };
