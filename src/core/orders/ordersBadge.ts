const DEBOUNCE_MS = 400;
const ORDER_WRITE = /^\/?(services\/orders|contracts|disputes|payments\/escrow)([/?]|$)/;

type BadgeRefresh = () => Promise<unknown>;

let refreshBadge: BadgeRefresh | null = null;
let timer: ReturnType<typeof setTimeout> | undefined;

/** A write that can change how many orders want something of the person. */
export function isOrderWrite(method?: string, path?: string): boolean {
  return !!method && !!path && method.toUpperCase() !== 'GET' && ORDER_WRITE.test(path);
}

export function noteResponse(method?: string, path?: string): void {
  if (isOrderWrite(method, path)) scheduleOrdersBadgeRefresh();
}

/** A burst of writes leads to one refresh, after the last of them. */
export function scheduleOrdersBadgeRefresh(): void {
  clearTimeout(timer);
  timer = setTimeout(() => {
    refreshBadge?.().catch(() => undefined);
  }, DEBOUNCE_MS);
}

export function registerOrdersBadgeRefresh(handler: BadgeRefresh): () => void {
  refreshBadge = handler;
  return () => {
    if (refreshBadge === handler) refreshBadge = null;
  };
}
