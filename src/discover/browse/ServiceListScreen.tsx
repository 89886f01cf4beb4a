import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { useNavStore } from '@/core/navigation';
import { useOpenScreen } from '@/core/openScreen';
import type { PushedScreen } from '@/core/pushedScreens';
import type { ServiceCard } from '@/core/records/services';
import { useInsets } from '@/device/insets';
import { hideKeyboard } from '@/device/keyboard';
import type { Palette } from '@/ui/palettes';
import { SectionErrorBoundary } from '@/ui/SectionErrorBoundary';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import { useFavoritesIndex } from '../favorites/favoritesStore';
import { BrowseBody } from './BrowseBody';
import { EVERYTHING, narrowsList } from './browseCriteria';
import { CategoryChips } from './CategoryChips';
import { FilterRow } from './FilterRow';
import { SearchBar } from './SearchBar';
import { ServiceSuggestDropdown } from './SearchSuggestions';
import { ServiceFilterSheet } from './ServiceFilterSheet';
import { useCategories } from './useCategories';
import { useServiceBrowse } from './useServiceBrowse';
import { MIN_SUGGEST_LENGTH, useServiceSuggestions } from './useServiceSuggestions';

/** The catalogue: search, categories, filters and a list without end. */
export function ServiceListScreen() {
  const styles = useThemedStyles(makeStyles);
  const { top } = useInsets();
  const openScreen = useOpenScreen();
  const { text, setText, criteria, change, changeWithText, feed } = useServiceBrowse();
  useFavoritesIndex('service');
  const { categories, loading: categoriesLoading } = useCategories();
  const { setOpen: setSuggesting, ...suggestions } = useServiceSuggestions(text, criteria.query);
  const [filtersOpen, setFiltersOpen] = useState(false);
  const isCalled = useNavStore((state) => state.isBrowseCalled);
  useEffect(() => {
    if (isCalled) useNavStore.setState({ isBrowseCalled: false });
  }, [isCalled]);

  const suggestFor = (typed: string) => setSuggesting(typed.trim().length >= MIN_SUGGEST_LENGTH);
  const closeSuggestions = () => setSuggesting(false);
  const leaveSuggestions = () => {
    closeSuggestions();
    hideKeyboard();
  };
  const openSuggested = (screen: PushedScreen) => {
    leaveSuggestions();
    openScreen(screen);
  };
  const openCard = (service: ServiceCard) =>
    openScreen({
      kind: 'service_detail',
      slug: service.slug,
      source: criteria.query ? 'search' : 'catalog',
    });

  return (
    <View style={[styles.screen, { paddingTop: top }]}>
      <View style={styles.search}>
        <SearchBar
          value={text}
          onChangeText={(typed) => {
            setText(typed);
            suggestFor(typed);
          }}
          onFocus={() => suggestFor(text)}
          onSubmit={closeSuggestions}
          isCalled={isCalled}
        />
      </View>
      <View style={styles.below}>
        <SectionErrorBoundary name="category-chips">
          <CategoryChips
            categories={categories}
            loading={categoriesLoading}
            selectedCategoryId={criteria.categoryId}
            onSelect={(categoryId) => change({ categoryId, subcategoryId: null })}
            selectedSubcategoryId={criteria.subcategoryId}
            onSelectSubcategory={(subcategoryId) => change({ subcategoryId })}
          />
        </SectionErrorBoundary>
        <FilterRow
          criteria={criteria}
          onOpenFilters={() => setFiltersOpen(true)}
          total={feed.rows.length > 0 ? feed.total : null}
        />
        <BrowseBody
          feed={feed}
          narrowed={narrowsList(criteria)}
          inCategory={criteria.categoryId !== null}
          onOpen={openCard}
          onDrag={closeSuggestions}
          onClearFilters={() => {
            changeWithText(EVERYTHING);
            closeSuggestions();
          }}
        />
        {suggestions.open && (
          // As wide as what it covers, so that a screen reader comes to it first.
          <View style={styles.suggestions} collapsable={false} pointerEvents="box-none">
            <ServiceSuggestDropdown
              query={text}
              categories={suggestions.categories}
              services={suggestions.services}
              loading={suggestions.loading}
              failed={suggestions.failed}
              onSelectCategory={(category) => {
                changeWithText({ categoryId: category.id, subcategoryId: null });
                leaveSuggestions();
              }}
              onSelectService={({ slug }) =>
                openSuggested({ kind: 'service_detail', slug, source: 'search' })
              }
              onOpenRoute={openSuggested}
              onBack={closeSuggestions}
            />
          </View>
        )}
      </View>
      <ServiceFilterSheet
        visible={filtersOpen}
        value={criteria}
        onClose={() => setFiltersOpen(false)}
        onApply={(filters) => {
          change(filters);
          setFiltersOpen(false);
        }}
      />
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
  search: { paddingHorizontal: PAGE_SIDE, paddingTop: spacing[3], paddingBottom: spacing[2] },
  below: { flex: 1 },
  suggestions: { position: 'absolute', top: 0, left: 0, right: 0, paddingHorizontal: spacing[4] },
});
