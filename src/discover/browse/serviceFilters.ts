import type { ServiceQuery } from '@/core/api/servicesApi';
import { formatCount, t } from '@/core/words';

export type ServiceSort = NonNullable<ServiceQuery['sort_by']>;

/** What the filter sheet edits; the search text and the category are chosen elsewhere. */
export type ServiceFilters = {
  sortBy: ServiceSort;
  /** Whole dinars; 0 is a bound. */
  minPrice: number | null;
  maxPrice: number | null;
  onlineOnly: boolean;
};

export const NO_FILTERS: ServiceFilters = {
  sortBy: 'relevance',
  minPrice: null,
  maxPrice: null,
  onlineOnly: false,
};

export const SORT_OPTIONS: { key: ServiceSort; label: string }[] = [
  { key: 'relevance', label: t('الأكثر صلة', 'Most relevant') },
  { key: 'newest', label: t('الأحدث', 'Newest first') },
  { key: 'rating', label: t('الأعلى تقييماً', 'Highest rated') },
  { key: 'orders', label: t('الأكثر طلباً', 'Most ordered') },
];

/** 0 to 3: both ends of the price range count once. */
export function activeFilterCount(filters: ServiceFilters): number {
  return [
    filters.sortBy !== 'relevance',
    filters.minPrice !== null || filters.maxPrice !== null,
    filters.onlineOnly,
  ].filter(Boolean).length;
}

export function priceFilterLabel(minimum: number | null, maximum: number | null): string | null {
  const min = minimum === null ? null : formatCount(minimum);
  const max = maximum === null ? null : formatCount(maximum);
  if (min !== null && max !== null) return t(`من ${min} حتى ${max} د.ع`, `${min} to ${max} IQD`);
  if (max !== null) return t(`حتى ${max} د.ع`, `Up to ${max} IQD`);
  if (min !== null) return t(`من ${min} د.ع`, `From ${min} IQD`);
  return null;
}
