import type { AxiosResponse } from 'axios';
import { cachedRead, READ_KEYS } from '../reads/readCache';
import type { PayUrl } from '../records/money';
import type {
  CheckoutProvider,
  Delivery,
  ExtensionRequest,
  OrderUpdate,
  RequirementAnswer,
  ServiceOrder,
} from '../records/orders';
import type { Category, Service, ServiceCard, ServicePromotion } from '../records/services';
import { isAr } from '../words';
import { api, bodyOf, recordOf } from './client';
import { errorAnswer } from './errorBody';
import { totalFromResponse } from './offsetPaging';
import { path } from './path';
import { withLists, withListsOf } from './tidyAnswer';
import { type UploadAsset, uploadImageMultipart } from './uploads';

const CATEGORIES_REUSE_MS = 300_000;
const PROMOTIONS_REUSE_MS = 20_000;
const ORDERS_REUSE_MS = 15_000;

type Fresh = { fresh?: boolean };

export type ServiceQuery = {
  page?: number;
  page_size?: number;
  sort_by?: 'relevance' | 'newest' | 'rating' | 'orders';
  q?: string;
  category_id?: string;
  subcategory_id?: string;
  min_price?: number;
  max_price?: number;
  online_only?: true;
  promoted?: true;
  freelancer_id?: string;
};

export type ServicePage = { data: ServiceCard[]; page: number; pages: number; total: number };

export type ServiceSuggestions = {
  /** Names in the asked language. */
  categories: { id: string; name: string; icon: string }[];
  services: Pick<ServiceCard, 'id' | 'slug' | 'title' | 'thumbnail_url' | 'min_price'>[];
};

export type ServiceAnalytics = {
  daily: { date: string; impressions: number; orders: number }[];
  impressions_total: number;
  unique_viewers: number;
  orders_total: number;
  /** A fraction: 0.05 is 5 per cent. */
  conversion_rate: number;
  revenue_iqd_total: number;
};

export type ReviewTime = { median_hours: number | null; p90_hours: number | null };

export type ListingPrecheck = {
  items: { code: string; blocking: boolean; severity: string; ar: string; en: string }[];
};

export type PriceHint = {
  /** False: no figures. */
  available: boolean;
  typical_low?: number;
  typical_high?: number;
  typical_price?: number;
  /** "platform" when the figures cover everything, else they are the category's. */
  scope?: string;
  low_factor?: number;
  high_factor?: number;
};

export type PriceGuide = Partial<Record<string, { low: number; high: number }>>;

/** What the listing editor sends; an update carries the changed keys only. */
export type ServiceFields = Partial<
  Omit<Service, 'packages'> & {
    packages: Omit<Service['packages'][number], 'id'>[];
    /** Packages that are offered no more. */
    removed_tiers: string[];
    /** The reviewers' last move to another category that the sender knew of. */
    category_move_seen: string | null;
  }
>;

export type OrderSide = 'buying' | 'selling';

export type OrderDraft = {
  serviceId: string;
  packageId: string;
  addonIds?: string[];
  provider: CheckoutProvider;
  payLater?: boolean;
};

export type PlacedOrder = { id: string; payment_url?: PayUrl; pay_by?: string | null };

export type RefundFeePreview = {
  applies: boolean;
  gateway_fee_iqd: number;
  paid_iqd: number;
  buyer: { refund_iqd: number };
};

export type ExtensionState = {
  open: ExtensionRequest | null;
  due_date: string | null;
  can_request: boolean;
  /** Three requests were made, or the due date is more than a day past. */
  block_reason: 'limit' | 'too_late' | null;
  /** Without them 1 to 14 days. */
  min_days?: number | null;
  max_days?: number | null;
};

export type FoundOrder = {
  order: ServiceOrder | null;
  /** The full lists, when they had to be fetched. */
  buying?: ServiceOrder[];
  selling?: ServiceOrder[];
};

export type Rows<Row> = { rows: Row[]; total: number };

function rowsOf<Row>(response: AxiosResponse<Row[]>, limit: number, offset: number): Rows<Row> {
  const rows = Array.isArray(response.data) ? response.data : [];
  return { rows, total: totalFromResponse(response.headers, offset, limit, rows.length) };
}

/** A draft may also lack its words. */
const wholeService = (service: Service): Service => ({
  ...withLists(service, 'packages', 'addons', 'faq', 'images', 'requirement_questions'),
  title: service.title ?? '',
  description: service.description ?? '',
});

/** The seller's own, as a write has left it. */
const writtenService = async (answer: Promise<AxiosResponse<Service>>) =>
  wholeService(await recordOf(answer));

const wholeOrder = (order: ServiceOrder): ServiceOrder => withLists(order, 'addons');
const ordersOf = async (answer: Promise<AxiosResponse<ServiceOrder[]>>) =>
  (await bodyOf(answer)).map(wholeOrder);

export const servicesApi = {
  list: (query: ServiceQuery) =>
    withListsOf(bodyOf(api.get<ServicePage>('/services', { params: query })), 'data'),

  suggest: (q: string, limit = 8) =>
    withListsOf(
      bodyOf(
        api.get<ServiceSuggestions>('/services/suggest', {
          params: { q, limit, lang: isAr ? 'ar' : 'en' },
        }),
      ),
      'categories',
      'services',
    ),

  /** Follows one redirect when the service has moved to another address name. */
  getBySlug: async (slug: string): Promise<Service> => {
    const load = async (name: string) =>
      wholeService(await bodyOf(api.get<Service>(path`/services/${name}`)));
    try {
      return await load(slug);
    } catch (failure) {
      if (errorAnswer(failure)?.status !== 404) throw failure;
      const moved = await bodyOf(
        api.get<{ slug?: string }>(path`/services/slug-redirect/${slug}`),
      ).catch(() => null);
      if (!moved?.slug || moved.slug === slug) throw failure;
      return load(moved.slug);
    }
  },

  getCategories: ({ fresh = false }: Fresh = {}): Promise<Category[]> =>
    cachedRead(
      READ_KEYS.categories,
      async () =>
        (await bodyOf(api.get<Category[]>('/services/categories'))).map((category) =>
          withLists(category, 'subcategories'),
        ),
      { ttlMs: CATEGORIES_REUSE_MS, fresh, volatile: false },
    ),

  trackView: async (id: string, source = 'direct'): Promise<void> => {
    await api.post(path`/services/${id}/track-view`, undefined, { params: { source } });
  },
  getAnalytics: (id: string, days = 30) =>
    withListsOf(
      bodyOf(api.get<ServiceAnalytics>(path`/services/${id}/analytics`, { params: { days } })),
      'daily',
    ),

  createDraft: (fields: ServiceFields) =>
    writtenService(api.post('/services', { ...fields, draft: true })),
  updateService: (id: string, changes: ServiceFields) =>
    writtenService(api.put(path`/services/${id}`, changes)),
  submitServiceForReview: (id: string) =>
    writtenService(api.post(path`/services/${id}/submit-for-review`)),
  precheck: (id: string) => bodyOf(api.get<ListingPrecheck>(path`/services/${id}/precheck`)),
  priceHint: (categoryId: string, subcategoryId?: string) =>
    bodyOf(
      api.get<PriceHint>('/services/price-hint', {
        params: {
          category_id: categoryId,
          ...(subcategoryId ? { subcategory_id: subcategoryId } : {}),
        },
      }),
    ),
  priceGuide: (categoryId: string, subcategoryId?: string) =>
    bodyOf(
      api.get<PriceGuide>('/services/price-guide', {
        params: {
          category_id: categoryId,
          ...(subcategoryId ? { subcategory_id: subcategoryId } : {}),
        },
      }),
    ),
  discardPendingEdit: (id: string) =>
    writtenService(api.delete(path`/services/${id}/pending-edit`)),

  listMyServices: async () => (await bodyOf(api.get<Service[]>('/services/my'))).map(wholeService),
  /** For the picker of a custom offer. */
  listMyServicesForOffer: () => bodyOf(api.get<Service[]>('/services/my')),
  listMyServicesPage: async (limit: number, offset: number): Promise<Rows<Service>> => {
    const answer = await api.get<Service[]>('/services/my', { params: { limit, offset } });
    const { rows, total } = rowsOf(answer, limit, offset);
    return { rows: rows.map(wholeService), total };
  },
  getReviewTime: () => bodyOf(api.get<ReviewTime>('/stats/service-review-time')),
  pauseService: (id: string) => writtenService(api.post(path`/services/${id}/pause`)),
  resumeService: (id: string) => writtenService(api.post(path`/services/${id}/resume`)),
  archiveService: (id: string) => writtenService(api.post(path`/services/${id}/archive`)),
  restoreService: (id: string) => writtenService(api.post(path`/services/${id}/restore`)),
  deleteService: async (id: string): Promise<void> => {
    await api.delete(path`/services/${id}`);
  },
  uploadServiceImage: (
    id: string,
    photo: UploadAsset,
    onProgress?: (percent: number) => void,
  ): Promise<Service> =>
    writtenService(
      uploadImageMultipart(path`/services/${id}/images`, photo, 'service', onProgress),
    ),
  removeServiceImage: (id: string, index: number) =>
    writtenService(api.delete(path`/services/${id}/images/${index}`)),
  /** The first image is the cover. */
  reorderServiceImages: (id: string, images: string[]) =>
    writtenService(api.put(path`/services/${id}/images/reorder`, { images })),
  getMyPromotions: ({ fresh = false }: Fresh = {}): Promise<{ promotions?: ServicePromotion[] }> =>
    cachedRead(
      READ_KEYS.promotions,
      () => bodyOf(api.get<{ promotions?: ServicePromotion[] }>('/promotions/mine')),
      { ttlMs: PROMOTIONS_REUSE_MS, fresh },
    ),

  placeOrder: ({ serviceId, packageId, addonIds = [], provider, payLater }: OrderDraft) =>
    recordOf(
      api.post<PlacedOrder>('/services/orders', {
        service_id: serviceId,
        package_id: packageId,
        ...(addonIds.length > 0 ? { addon_ids: addonIds } : {}),
        provider,
        mobile: true,
        ...(payLater ? { pay_later: true } : {}),
      }),
    ),
  retryPayment: (id: string, provider: CheckoutProvider) =>
    bodyOf(
      api.post<{ already_paid: boolean; payment_url?: PayUrl }>(
        path`/services/orders/${id}/payment-url`,
        { provider, mobile: true },
      ),
    ),
  cancelPendingOrder: (id: string) =>
    recordOf(api.post<OrderUpdate>(path`/services/orders/${id}/cancel-pending`)),

  listMyOrdersAsBuyer: ({ fresh = false }: Fresh = {}): Promise<ServiceOrder[]> =>
    cachedRead(READ_KEYS.ordersBuying, () => ordersOf(api.get('/services/orders/buying')), {
      ttlMs: ORDERS_REUSE_MS,
      fresh,
    }),
  listMyOrdersAsSeller: ({ fresh = false }: Fresh = {}): Promise<ServiceOrder[]> =>
    cachedRead(READ_KEYS.ordersSelling, () => ordersOf(api.get('/services/orders/selling')), {
      ttlMs: ORDERS_REUSE_MS,
      fresh,
    }),
  listMyOrdersPage: async (
    side: OrderSide,
    limit: number,
    offset: number,
  ): Promise<Rows<ServiceOrder>> => {
    const params = { limit, offset };
    const answer = await api.get<ServiceOrder[]>(`/services/orders/${side}`, { params });
    const { rows, total } = rowsOf(answer, limit, offset);
    return { rows: rows.map(wholeOrder), total };
  },
  getOrder: async (id: string) =>
    wholeOrder(await bodyOf(api.get<ServiceOrder>(path`/services/orders/${id}`))),
  /** Older servers can't give a single order: then it is looked for in the person's lists. */
  findMyOrder: async (
    id: string,
    sides: OrderSide[] = ['buying', 'selling'],
  ): Promise<FoundOrder> => {
    try {
      return { order: await servicesApi.getOrder(id) };
    } catch (failure) {
      const status = errorAnswer(failure)?.status;
      if (status !== 404 && status !== 405) throw failure;
    }
    const [buying, selling] = await Promise.all([
      sides.includes('buying') ? servicesApi.listMyOrdersAsBuyer() : undefined,
      sides.includes('selling') ? servicesApi.listMyOrdersAsSeller() : undefined,
    ]);
    const order = [...(buying ?? []), ...(selling ?? [])].find((row) => row.id === id) ?? null;
    return { order, ...(buying ? { buying } : {}), ...(selling ? { selling } : {}) };
  },

  submitRequirements: (id: string, answers: RequirementAnswer[]) =>
    recordOf(api.post<OrderUpdate>(path`/services/orders/${id}/requirements`, { answers })),
  deliverOrder: (id: string, delivery: { message: string; files: string[] }) =>
    recordOf(api.post<OrderUpdate>(path`/services/orders/${id}/deliver`, delivery)),
  listDeliveries: async (id: string) =>
    (await bodyOf(api.get<Delivery[]>(path`/services/orders/${id}/deliveries`))).map((delivery) =>
      withLists(delivery, 'files'),
    ),
  requestRevision: (id: string, note: string) =>
    recordOf(api.post<OrderUpdate>(path`/services/orders/${id}/revision`, { note })),
  completeOrder: (id: string) =>
    recordOf(api.post<OrderUpdate>(path`/services/orders/${id}/complete`)),

  requestCancellation: (id: string, reason: string) =>
    recordOf(api.post<OrderUpdate>(path`/services/orders/${id}/cancellation-request`, { reason })),
  respondCancellation: (id: string, accept: boolean) =>
    recordOf(api.post<OrderUpdate>(path`/services/orders/${id}/cancellation-response`, { accept })),
  withdrawCancellation: (id: string) =>
    recordOf(api.delete<OrderUpdate>(path`/services/orders/${id}/cancellation-request`)),
  selfCancel: (id: string, reasonCode: string, note?: string) =>
    recordOf(
      api.post<OrderUpdate>(path`/services/orders/${id}/self-cancel`, {
        reason_code: reasonCode,
        ...(note ? { note } : {}),
      }),
    ),
  selfCancelEligibility: (id: string) =>
    bodyOf(api.get<{ eligible: boolean }>(path`/services/orders/${id}/self-cancel/eligibility`)),
  lateCancel: (id: string, note?: string) =>
    recordOf(api.post<OrderUpdate>(path`/services/orders/${id}/late-cancel`, note ? { note } : {})),
  lateCancelEligibility: (id: string) =>
    bodyOf(api.get<{ eligible: boolean }>(path`/services/orders/${id}/late-cancel/eligibility`)),
  getRefundFeePreview: (id: string) =>
    bodyOf(api.get<RefundFeePreview>(path`/services/orders/${id}/refund-fee`)),

  getExtension: (id: string) =>
    bodyOf(api.get<ExtensionState>(path`/services/orders/${id}/extension`)),
  requestExtension: (id: string, extraDays: number, reason: string) =>
    bodyOf(
      api.post<unknown>(path`/services/orders/${id}/extension`, { extra_days: extraDays, reason }),
    ),
  respondExtension: (id: string, extensionId: string, accept: boolean) =>
    bodyOf(
      api.post<unknown>(path`/services/orders/${id}/extension/${extensionId}/respond`, { accept }),
    ),

  createOrderTip: (id: string, amountIqd: number, provider: CheckoutProvider) =>
    bodyOf(
      api.post<{ id: string; payment_redirect_url?: PayUrl }>(path`/services/orders/${id}/tip`, {
        amount_iqd: amountIqd,
        provider,
        mobile: true,
      }),
    ),
  openDispute: (
    orderId: string,
    dispute: { reason: string; description: string; evidenceFiles?: string[] },
  ) =>
    bodyOf(
      api.post<unknown>(path`/disputes/orders/${orderId}`, {
        reason: dispute.reason,
        description: dispute.description,
        evidence_files: dispute.evidenceFiles ?? [],
      }),
    ),
};
