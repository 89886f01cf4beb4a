import { servicesApi } from '@/core/api/servicesApi';
import type { Category } from '@/core/records/services';
import { useServerRead } from '@/core/serverRead';

/** The categories that have services. */
export function useCategories(): { categories: Category[]; loading: boolean } {
  const { value = [], loading } = useServerRead('browse.categories', {
    ask: () => servicesApi.getCategories(),
    keptMs: Number.POSITIVE_INFINITY,
  });
  return { categories: value.filter((category) => category.service_count !== 0), loading };
}
