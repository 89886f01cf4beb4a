import type { SavedSearch } from '@/core/records/services';
import { bidiIsolate, t } from '@/core/words';

/** What a saved search looks for. */
export function searchFacts({ search_type, query, filters }: SavedSearch): string[] {
  const kind = search_type === 'job' ? t('مشاريع', 'Projects') : t('خدمات', 'Services');
  return [
    kind,
    // Isolated, or an Arabic word would turn the prices behind it around.
    query ? `«${bidiIsolate(query)}»` : [],
    priceRange(filters) ?? [],
  ].flat();
}

const firstNumber = (...values: unknown[]) =>
  values.find((value): value is number => typeof value === 'number');

function priceRange(filters: SavedSearch['filters']): string | null {
  const low = firstNumber(filters?.min_price, filters?.budget_min);
  const high = firstNumber(filters?.max_price, filters?.budget_max);
  if (low === undefined && high === undefined) return null;
  return `${low ?? 0}–${high ?? '∞'} ${t('د.ع', 'IQD')}`;
}

export function searchTitle(search: SavedSearch): string {
  return search.name || searchFacts(search).join(' · ');
}
