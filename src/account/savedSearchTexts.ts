import type { SavedSearch } from '@/core/records/services';
import { bidiIsolate, t } from '@/core/words';
import { priceFilterLabel } from '@/discover/browse/serviceFilters';

/** What a saved search looks for. */
export function searchFacts({ search_type, query, filters }: SavedSearch): string[] {
  const kind = search_type === 'job' ? t('مشاريع', 'Projects') : t('خدمات', 'Services');
  return [
    kind,
    // Isolated, or an Arabic word would turn the prices behind it around.
    query ? `«${bidiIsolate(query)}»` : [],
    priceFilterLabel(
      firstNumber(filters?.min_price, filters?.budget_min) || null,
      firstNumber(filters?.max_price, filters?.budget_max) ?? null,
    ) ?? [],
  ].flat();
}

const firstNumber = (...values: unknown[]) =>
  values.find((value): value is number => typeof value === 'number');

export function searchTitle(search: SavedSearch): string {
  return search.name || searchFacts(search).join(' · ');
}
