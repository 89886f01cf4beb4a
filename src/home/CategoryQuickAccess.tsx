import { useDeferredValue } from 'react';
import { FlatList, Text, View } from 'react-native';
import { servicesApi } from '@/core/api/servicesApi';
import { openBrowse } from '@/core/openScreen';
import type { Category } from '@/core/records/services';
import { isAr, t } from '@/core/words';
import { usePageSize } from '@/device/pageSize';
import { CategoryIcon } from '@/ui/CategoryIcon';
import { limitedGrowth, textBoxHeight } from '@/ui/linesHeight';
import { useRtlSafeCells } from '@/ui/lists/useRtlSafeCells';
import { PressLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useColors, useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, radii, spacing } from '@/ui/tokens';
import { useRail } from './useRail';

const FRESH_MS = 300_000;
const FEWEST_CATEGORIES = 2;
/** As many as a screen shows at the row's start, and one for the edge. */
const FIRST_TILES = 5;
const MOST_TILES = 50;

/** The part of a tile that shows at the edge tells that the row goes on. */
const TILES_PER_SCREEN = 3.4;
const SMALLEST_TILE = 80;
const TILE_GAP = spacing[3];
const LIST_INSET = PAGE_SIDE;
const CIRCLE = 56;
/** In larger letters long words would break in the middle on the narrowest phones. */
const LABEL_MAX_SCALE = 1.1;
/** "Photography" needs a little of the room between the tiles; no word of an Arabic name does. */
const LABEL_WIDTH = isAr ? '100%' : '112%';

export function useTileWidth(): number {
  const { width } = usePageSize();
  return Math.max(SMALLEST_TILE, Math.round((width - LIST_INSET) / TILES_PER_SCREEN - TILE_GAP));
}

async function loadCategories(): Promise<Category[]> {
  const categories = await servicesApi.getCategories();
  return categories.filter(({ service_count }) => (service_count ?? 0) > 0);
}

export const useCategories = () => useRail('home.categories', loadCategories, FRESH_MS);

/** The categories as round shortcuts into the browse list. */
export function CategoryQuickAccess() {
  const styles = useThemedStyles(makeStyles);
  const categories = useCategories();
  if (!categories) return <CategoryQuickAccessPlaceholder />;
  if (categories.length < FEWEST_CATEGORIES) return null;
  return (
    <View style={styles.section} testID="home-categories">
      <CategoryHeader />
      <CategoryTiles categories={categories} />
    </View>
  );
}

function CategoryTiles({ categories }: { categories: Category[] }) {
  const styles = useThemedStyles(makeStyles);
  const cells = useRtlSafeCells();
  // The tiles beyond the edge follow once the page stands.
  const drawn = useDeferredValue(categories, categories.slice(0, FIRST_TILES));
  return (
    <FlatList
      horizontal
      data={drawn}
      keyExtractor={keyOf}
      renderItem={renderTile}
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={styles.tiles}
      {...cells}
      initialNumToRender={MOST_TILES}
    />
  );
}

const keyOf = (category: Category) => category.id;
const renderTile = ({ item }: { item: Category }) => <CategoryTile category={item} />;

function CategoryTile({ category }: { category: Category }) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  const width = useTileWidth();
  const name = t(category.name_ar, category.name_en);
  const label = limitedGrowth(styles.label, LABEL_MAX_SCALE);
  return (
    <PressLink
      accessibilityLabel={name}
      testID={`home-category-${category.slug}`}
      onPress={() => openBrowse(category.id)}
      style={[styles.tile, { width }]}
    >
      <View style={styles.circle} aria-hidden>
        <CategoryIcon icon={category.icon} size={22} color={colors.brand[600]} />
      </View>
      <Text
        {...label}
        style={[label.style, { minHeight: textBoxHeight(label.style, 2) }]}
        // A single word gets smaller where it would else go on in the second line.
        numberOfLines={name.includes(' ') ? 2 : 1}
        adjustsFontSizeToFit
        minimumFontScale={0.85}
      >
        {name}
      </Text>
    </PressLink>
  );
}

export function CategoryHeader() {
  const styles = useThemedStyles(makeStyles);
  return (
    <Text style={styles.heading} role="heading" aria-level={2}>
      {t('تصفّح حسب الفئة', 'Browse by category')}
    </Text>
  );
}

export function CategoryQuickAccessPlaceholder() {
  const styles = useThemedStyles(makeStyles);
  const width = useTileWidth();
  const label = limitedGrowth(styles.label, LABEL_MAX_SCALE);
  return (
    <View style={styles.section}>
      <CategoryHeader />
      <View style={styles.ghosts} aria-hidden importantForAccessibility="no-hide-descendants">
        {Array.from({ length: FIRST_TILES }, (_, index) => (
          <View key={index} style={[styles.tile, { width }]}>
            <View style={[styles.circle, styles.ghostCircle]} />
            <Text {...label} style={[label.style, styles.ghostLabel]}>
              {BLANK_LINES}
            </Text>
          </View>
        ))}
      </View>
    </View>
  );
}

// As high as a label of two lines.
const BLANK_LINES = '\u00A0\n\u00A0';

const makeStyles = (c: Palette) => ({
  section: { marginTop: spacing[6] },
  heading: { ...text.heading(c), paddingHorizontal: LIST_INSET },
  tiles: {
    gap: TILE_GAP,
    paddingHorizontal: LIST_INSET,
    paddingTop: spacing[3],
    // The list would cut what hangs below the last line of a label.
    paddingBottom: spacing[1],
  },
  tile: { alignItems: 'center', gap: spacing[2] },
  circle: {
    width: CIRCLE,
    height: CIRCLE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radii.full,
    borderWidth: 1,
    borderColor: c.brand[100],
    backgroundColor: c.brand[50],
  },
  label: {
    ...text.caption(c),
    width: LABEL_WIDTH,
    maxWidth: LABEL_WIDTH,
    color: c.neutral[800],
    textAlign: 'center',
  },
  ghosts: {
    flexDirection: 'row',
    gap: TILE_GAP,
    overflow: 'hidden',
    paddingHorizontal: LIST_INSET,
    paddingTop: spacing[3],
    paddingBottom: spacing[1],
  },
  ghostCircle: { borderColor: c.neutral[200], backgroundColor: c.neutral[200] },
  ghostLabel: {
    width: '76%',
    marginBottom: 0,
    paddingBottom: 0,
    overflow: 'hidden',
    borderRadius: radii.md,
    color: 'transparent',
    backgroundColor: c.neutral[200],
  },
});
