import { useState } from 'react';
import { FlatList, Text, View } from 'react-native';
import type { PortfolioItem } from '@/core/records/people';
import { AR_UNITS, counted, t } from '@/core/words';
import { useRtlSafeCells } from '@/ui/lists/useRtlSafeCells';
import type { Palette } from '@/ui/palettes';
import { ScreenWindow } from '@/ui/ScreenWindow';
import { SectionHeader } from '@/ui/SectionHeader';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import { PortfolioCard } from './PortfolioCard';
import { LightboxContent } from './PortfolioLightbox';

type PortfolioCarouselProps = {
  items: readonly PortfolioItem[];
  onOrderService?: (slug: string) => void;
};

/** A seller's works in a row; a tap shows one of them large. */
export function PortfolioCarousel({ items, onOrderService }: PortfolioCarouselProps) {
  const styles = useThemedStyles(makeStyles);
  const cells = useRtlSafeCells();
  const [selected, setSelected] = useState<PortfolioItem | null>(null);
  const close = () => setSelected(null);

  const service = selected?.service;
  const order = () => {
    if (!service?.slug) return;
    onOrderService?.(service.slug);
    close();
  };

  if (items.length === 0) return null;
  return (
    <View>
      <SectionHeader title={t('معرض الأعمال', 'Portfolio')} />
      <Text style={styles.count}>{worksLabel(items.length)}</Text>
      <FlatList
        horizontal
        data={items}
        keyExtractor={keyOf}
        renderItem={({ item }) => <PortfolioCard item={item} onPress={() => setSelected(item)} />}
        showsHorizontalScrollIndicator={false}
        style={styles.rail}
        contentContainerStyle={styles.railContent}
        {...cells}
      />
      {selected && (
        <ScreenWindow
          visible
          animation="fade"
          onClose={close}
          label={t(selected.title_ar, selected.title_en)}
        >
          <LightboxContent
            item={selected}
            onClose={close}
            onOrderService={onOrderService && service ? order : undefined}
          />
        </ScreenWindow>
      )}
    </View>
  );
}

const keyOf = (item: PortfolioItem) => item.id;

function worksLabel(count: number): string {
  const works = counted(count, AR_UNITS.work, 'item');
  return t(`${works} في المعرض`, `${works} in portfolio`);
}

const makeStyles = (c: Palette) => ({
  count: text.note(c),
  // From edge to edge of the page.
  rail: { marginTop: spacing[3], marginHorizontal: -PAGE_SIDE },
  railContent: { gap: spacing[3], paddingHorizontal: PAGE_SIDE },
});
