import { useEffect, useRef } from 'react';
import { servicesApi } from '@/core/api/servicesApi';
import { recallLastKnown } from '@/core/live/lastKnown';
import { useServerRead } from '@/core/reads/serverRead';
import type { Service, ServicePromotion } from '@/core/records/services';
import { useAllCategories } from '@/discover/browse/useCategories';
import { MY_SERVICES } from '@/listing/ownService';
import { type RowsPage, usePagedRows } from '@/ui/lists/usePagedRows';
import { promotionsByService } from './promotionTexts';
import { sortServices } from './serviceRowRules';

/** A service's title as the list had it, for the screens that open from there. */
export function titleInMyServices(id: string): string | undefined {
  const list = recallLastKnown<RowsPage<Service>>(MY_SERVICES);
  return list?.rows.find((service) => service.id === id)?.title;
}

/** The seller's own services, kept up to date, with what has been paid to promote them. */
export function useMyServices() {
  const list = usePagedRows<Service>(MY_SERVICES, async ({ limit, offset }) => {
    const { rows, total } = await servicesApi.listMyServicesPage(limit, offset);
    return { rows: sortServices(rows), total };
  });
  // The editor can't do without them; so it opens from here on a dead line, too.
  useAllCategories();
  /** Changes with all that promotions and limits depend on. */
  const statuses = list.rows.map(({ status }) => status).join();
  return { ...list, statuses, promotions: usePromotions(statuses) };
}

function usePromotions(statuses: string): Map<string, ServicePromotion[]> {
  const { value = NONE, reloadQuietly } = useServerRead<ServicePromotion[]>('my-promotions', {
    ask: async () => (await servicesApi.getMyPromotions()).promotions ?? [],
  });
  const asked = useRef(statuses);
  useEffect(() => {
    if (asked.current === statuses) return;
    asked.current = statuses;
    reloadQuietly();
  }, [statuses, reloadQuietly]);
  return promotionsByService(value);
}

const NONE: ServicePromotion[] = [];
