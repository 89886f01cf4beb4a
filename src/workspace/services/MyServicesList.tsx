import { useOpenScreen } from '@/core/openScreen';
import type { Service } from '@/core/records/services';
import { LimitsUsage } from '@/listing/limits/LimitsUsage';
import { rememberOwnService } from '@/listing/ownService';
import { CardList } from '@/ui/lists/CardList';
import { InReviewBox } from './InReviewBox';
import { ServiceRow } from './ServiceRow';
import { isPublished } from './serviceRowRules';
import type { useMyServices } from './useMyServices';
import { useServiceActions } from './useServiceActions';

/** Of a live service without notes. */
export const SERVICE_ROW_HEIGHT = 300;

type MyServices = ReturnType<typeof useMyServices>;

export function MyServicesList({ list }: { list: MyServices }) {
  const { rows, promotions } = list;
  const { busy, actions } = useRowActions(list);
  return (
    <CardList
      rows={rows}
      list={list}
      cardHeight={SERVICE_ROW_HEIGHT}
      head={<ListHead rows={rows} statuses={list.statuses} />}
      renderCard={(service) => (
        <ServiceRow
          service={service}
          promotions={promotions.get(service.id)}
          actionInFlight={busy.has(service.id)}
          actions={actions}
        />
      )}
    />
  );
}

function useRowActions(list: MyServices) {
  const openScreen = useOpenScreen();
  const { busy, ...steps } = useServiceActions(list.write);
  const edit = (service: Service) => {
    rememberOwnService(service);
    openScreen({ kind: 'edit_service', id: service.id });
  };
  const actions = {
    ...steps,
    edit,
    open: (service: Service) =>
      isPublished(service)
        ? openScreen({ kind: 'service_detail', slug: service.slug })
        : edit(service),
    createNew: () => openScreen({ kind: 'create_service' }),
    analytics: ({ id }: Service) => openScreen({ kind: 'service_analytics', id }),
  };
  return { busy, actions };
}

function ListHead({ rows, statuses }: { rows: readonly Service[]; statuses: string }) {
  const inReview = rows.filter(({ status }) => status === 'pending_review').length;
  return (
    <>
      <LimitsUsage kind="services" refreshKey={statuses} />
      {inReview > 0 && <InReviewBox count={inReview} />}
    </>
  );
}
