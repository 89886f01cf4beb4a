import { useState } from 'react';
import { Text, View } from 'react-native';
import type { PortfolioItem } from '@/core/records/people';
import { useBackNavigation } from '@/core/tabPlace';
import { formatCount, t } from '@/core/words';
import { PullToRefresh } from '@/device/PullToRefresh';
import { useAllCategories } from '@/discover/browse/useCategories';
import { AddWithinLimit } from '@/ui/AddWithinLimit';
import { EmptyState } from '@/ui/EmptyState';
import { ErrorNote } from '@/ui/ErrorNote';
import { FormList } from '@/ui/FormBody';
import { LoadError } from '@/ui/LoadError';
import type { Palette } from '@/ui/palettes';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { Spinner } from '@/ui/Spinner';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import { DraftCard } from './portfolio/DraftCard';
import { ItemCard } from './portfolio/ItemCard';
import { PORTFOLIO_MAX_IMAGES, PORTFOLIO_MAX_ITEMS } from './portfolio/portfolioDraft';
import { NEW_ITEM } from './portfolio/portfolioWork';
import { type Portfolio, useActiveServices, usePortfolio } from './portfolio/usePortfolio';

/** The works that buyers see on the seller's profile, in the order in which they see them. */
export function PortfolioManagerScreen() {
  const styles = useThemedStyles(makeStyles);
  const portfolio = usePortfolio();
  const choices = { categories: useAllCategories().categories, myServices: useActiveServices() };
  const { items, editing, failure, locked } = portfolio;
  const errorOf = (item: string) => (failure && failure.item === item ? failure.message : null);
  const editor = (item: PortfolioItem | null) => (
    <DraftCard
      item={item}
      portfolio={portfolio}
      {...choices}
      error={errorOf(item?.id ?? NEW_ITEM)}
    />
  );
  return (
    <View style={styles.screen}>
      <ScreenHeader title={t('معرض الأعمال', 'My portfolio')} onBack={useBackNavigation()} />
      {portfolio.loading ? (
        <Spinner fillsPage />
      ) : (
        <FormList<PortfolioItem>
          data={items}
          keyExtractor={({ id }) => id}
          renderItem={({ item, index }) =>
            item.id === editing ? (
              editor(item)
            ) : (
              <ItemCard
                item={item}
                isFirst={index === 0}
                isLast={index === items.length - 1}
                locked={locked}
                deleting={portfolio.doing?.kind === 'delete' && portfolio.doing.item === item.id}
                error={errorOf(item.id)}
                onEdit={() => portfolio.open(item.id)}
                onMove={(by) => portfolio.move(item, by)}
                onDelete={() => portfolio.confirmDelete(item)}
              />
            )
          }
          ListHeaderComponent={<Head portfolio={portfolio} />}
          ListFooterComponent={
            editing === NEW_ITEM ? (
              editor(null)
            ) : portfolio.error !== null && items.length === 0 ? null : (
              <AddWithinLimit
                label={t('+ إضافة عنصر', '+ Add item')}
                count={items.length}
                max={PORTFOLIO_MAX_ITEMS}
                disabled={locked}
                onPress={() => portfolio.open(NEW_ITEM)}
              />
            )
          }
          contentContainerStyle={styles.list}
          refreshControl={
            <PullToRefresh refreshing={portfolio.refreshing} onRefresh={portfolio.refresh} />
          }
        />
      )}
    </View>
  );
}

function Head({ portfolio }: { portfolio: Portfolio }) {
  const styles = useThemedStyles(makeStyles);
  const { items, error, editing, failure, reload } = portfolio;
  const [max, images] = [formatCount(PORTFOLIO_MAX_ITEMS), formatCount(PORTFOLIO_MAX_IMAGES)];
  // It stands beside its item, but may be far down there for who comes back, or have no such place.
  const [earlier] = useState(failure);
  const isStray =
    failure &&
    failure.item !== editing &&
    (failure === earlier || items.every(({ id }) => id !== failure.item));
  return (
    <View style={styles.head}>
      <Text style={styles.note}>
        {t(
          `اعرض أفضل أعمالك. حتى ${max} عناصر، وحتى ${images} صور لكل عنصر.`,
          `Showcase your best work. Up to ${max} items, ${images} images each.`,
        )}
      </Text>
      {error !== null && <LoadError message={error} onRetry={reload} />}
      {isStray && <ErrorNote message={failure.message} />}
      {items.length === 0 && error === null && (
        <EmptyState
          icon="portfolio"
          compact
          body={t(
            'لا توجد عناصر بعد. أضف أول عمل في معرضك أدناه.',
            'No items yet. Add your first portfolio piece below.',
          )}
        />
      )}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
  list: { gap: spacing[3], padding: PAGE_SIDE, paddingBottom: spacing[10] },
  head: { gap: spacing[3] },
  note: text.body(c),
});
