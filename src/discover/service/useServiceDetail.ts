import { useEffect, useRef } from 'react';
import { servicesApi } from '@/core/api/servicesApi';
import { changeRead, useServerRead } from '@/core/reads/serverRead';

/** The service of a slug, whose visit is counted once. */
export function useServiceDetail(slug: string, source = 'direct') {
  const key = `service:${slug}`;
  const ask = () => servicesApi.getBySlug(slug);
  const { value: service = null, ...read } = useServerRead(key, { ask });

  /** For a moment that needs the service as it is right now; the page follows. */
  const readNow = async () => {
    const fresh = await ask();
    changeRead(key, () => fresh, { isNews: true });
    return fresh;
  };

  const serviceId = service?.id;
  const countedId = useRef<string | null>(null);
  useEffect(() => {
    if (!serviceId || countedId.current === serviceId) return;
    countedId.current = serviceId;
    servicesApi.trackView(serviceId, source).catch(() => {});
  }, [serviceId, source]);

  return { service, readNow, ...read };
}
