import { useEffect } from 'react';
import { servicesApi } from '@/core/api/servicesApi';
import { useNavStore } from '@/core/navigation';
import type { ServiceCard } from '@/core/records/services';
import { SERVICE_LIST_KEY } from '../moderation/blockedSellers';
import { type BrowseCriteria, EVERYTHING, serviceQuery } from './browseCriteria';
import { useSearchList } from './useSearchList';

async function fetchServices(criteria: BrowseCriteria, asked: number) {
  const { data, page, pages, total } = await servicesApi.list(serviceQuery(criteria, asked));
  return { rows: data, page, totalPages: pages, total };
}

const sellerOf = (service: ServiceCard) => service.freelancer?.id;

/** The criteria of the browse list and the services that fit them. */
export function useServiceBrowse() {
  const pendingCategory = useNavStore((state) => state.pendingBrowseCategory);
  const asked = { ...EVERYTHING, categoryId: pendingCategory || null };
  const search = useSearchList({
    snapshotKey: SERVICE_LIST_KEY,
    start: asked,
    startsAnew: pendingCategory !== null,
    fetchPage: fetchServices,
    persists: true,
    sellerOf,
  });

  const changeWithText = (changes: Partial<BrowseCriteria>) => {
    search.setText('');
    search.change({ ...changes, query: '' });
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: only a category from elsewhere counts
  useEffect(() => {
    if (pendingCategory === null) return;
    changeWithText(asked);
    useNavStore.getState().setPendingBrowseCategory(null);
  }, [pendingCategory]);

  return { ...search, changeWithText };
}

export type ServiceFeed = ReturnType<typeof useServiceBrowse>['feed'];
