import { useEffect, useRef } from 'react';
import { servicesApi } from '@/core/api/servicesApi';
import { useServerRead } from '@/core/serverRead';

/** The service of a slug, whose visit is counted once. */
export function useServiceDetail(slug: string, source = 'direct') {
  const { value: service = null, ...read } = useServerRead(`service:${slug}`, {
    ask: () => servicesApi.getBySlug(slug),
  });

  const serviceId = service?.id;
  const countedId = useRef<string | null>(null);
  useEffect(() => {
    if (!serviceId || countedId.current === serviceId) return;
    countedId.current = serviceId;
    servicesApi.trackView(serviceId, source).catch(() => {});
  }, [serviceId, source]);

  return { service, ...read };
}
