import { type RefObject, useEffect, useRef, useState } from 'react';
import { notifyInAppReturn } from '@/core/appForeground';
import { useNavStore } from '@/core/navigation';
import { sessionNumber } from '@/core/personalMemory';
import { useAuthStore } from '@/core/session/authStore';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { openAddress } from '@/device/openAddress';
import type { WebPageHandle, WebPageProps } from '@/device/WebPage';
import { notePageOver, notePaymentOutside } from './begunPayments';
import { closeGatewayCheckout, useGatewayCheckout } from './gatewayCheckout';
import {
  classifyCheckoutNavigation,
  type PaymentResultLink,
  parseCheckoutReturn,
  splitUrl,
} from './gatewayLinks';
import { decideHttpError, HTTP_ERROR_GRACE_MS } from './gatewayPageRules';

const SLOW_AFTER_MS = 20_000;
const MOST_REBUILDS = 3;

export type CheckoutFailure = 'load' | 'blocked';

const atStart = (address: string) => ({
  address,
  host: splitUrl(address)?.host ?? '',
  canGoBack: false,
  progress: 0,
  loading: true,
  /** The first page is there. */
  opened: false,
  failure: null as CheckoutFailure | null,
  slow: false,
  leaving: false,
  /** Counts the web views: one whose process the phone ended is of no more use. */
  build: 0,
});

/** What happens on a payment page: it follows the buyer until the gateway sends them back. */
export function useCheckoutPage(initialUrl: string, view: RefObject<WebPageHandle | null>) {
  const [page, setPage] = useState(() => atStart(initialUrl));
  const closed = useRef(false);
  const loadedOnce = useRef(false);
  /** Also before it is all there: when it takes long, or leads into another app at once. */
  const wasSeen = useRef(false);
  const rebuilds = useRef(0);
  const currentUrl = useRef(initialUrl);
  const deferred = useRef<{ url: string; timer: ReturnType<typeof setTimeout> } | null>(null);

  const change = (changes: Partial<typeof page>) => setPage((now) => ({ ...now, ...changes }));
  const cancelDeferred = () => {
    clearTimeout(deferred.current?.timer);
    deferred.current = null;
  };

  useEffect(() => () => clearTimeout(deferred.current?.timer), []);

  const isOpening = !page.opened && page.failure === null;
  useEffect(() => {
    if (!isOpening) return;
    const timer = setTimeout(() => {
      wasSeen.current = true;
      setPage((now) => ({ ...now, slow: true }));
    }, SLOW_AFTER_MS);
    return () => clearTimeout(timer);
  }, [isOpening]);

  // A notification or a link has opened something, which the payment page hides.
  useEffect(() => {
    let session = sessionNumber();
    return useNavStore.subscribe(({ activeTab, stacks, timesCalled }, before) => {
      // The end of a session takes all screens away: nobody opened anything.
      const isReset = session !== sessionNumber();
      session = sessionNumber();
      const isOpened =
        activeTab !== before.activeTab ||
        timesCalled !== before.timesCalled ||
        stacks[activeTab] !== before.stacks[activeTab];
      if (isOpened && !isReset) setPage((now) => ({ ...now, leaving: true }));
    });
  }, []);

  const close = (link?: PaymentResultLink) => {
    if (closed.current) return;
    closed.current = true;
    const openMs = closeGatewayCheckout();
    if (link) useAuthStore.getState().setPendingDeepLink(link);
    notifyInAppReturn(openMs);
  };
  const askToLeave = () => {
    if (loadedOnce.current) return change({ leaving: true });
    // Nobody can have paid on a page that never came, unless it was open in an earlier run of the app.
    const { meta, isRestored } = useGatewayCheckout.getState();
    const paidId = isRestored || wasSeen.current ? undefined : meta?.paidId;
    close();
    if (paidId) void notePageOver(paidId);
  };

  const decide: WebPageProps['decide'] = ({ url, topFrame = true }) => {
    if (closed.current) return false;
    const decision = classifyCheckoutNavigation(url, topFrame);
    switch (decision.action) {
      case 'allow':
        return true;
      case 'result':
        close(decision.link);
        break;
      case 'external':
        wasSeen.current = true;
        notePaidOutside();
        openAddress(decision.url).catch(() => {});
        break;
      case 'redirect':
        change({ address: decision.url });
        break;
      case 'block':
        if (topFrame && /^http:\/\//i.test(url)) change({ failure: 'blocked' });
    }
    return false;
  };

  const followAddress: WebPageProps['onAddress'] = ({ url, canGoBack }) => {
    if (closed.current) return;
    if (url) currentUrl.current = url;
    if (url !== deferred.current?.url) cancelDeferred();
    change({ canGoBack });
    // Some ways back are never asked about before they load.
    const link = parseCheckoutReturn(url);
    if (!link) return;
    view.current?.stop();
    close(link);
  };

  const takeHttpError: WebPageProps['onHttpError'] = ({ status, url }) => {
    if (closed.current) return;
    const isMainAddress = !url || url === currentUrl.current;
    const decision = decideHttpError(status, loadedOnce.current, isMainAddress);
    if (decision === 'show') change({ failure: 'load' });
    if (decision !== 'defer') return;
    cancelDeferred();
    const timer = setTimeout(() => change({ failure: 'load' }), HTTP_ERROR_GRACE_MS);
    deferred.current = { url: url ?? currentUrl.current, timer };
  };

  const rebuild = () => {
    if (closed.current) return;
    if (rebuilds.current >= MOST_REBUILDS) {
      change({ failure: 'load' });
      return;
    }
    rebuilds.current += 1;
    setPage((now) => ({
      ...now,
      failure: null,
      loading: true,
      opened: false,
      progress: 0,
      build: now.build + 1,
    }));
  };

  const webEvents = {
    decide,
    onAddress: followAddress,
    onShown(url) {
      const host = splitUrl(url)?.host;
      if (host) change({ host });
    },
    onStart() {
      cancelDeferred();
      change({ loading: true });
    },
    onProgress: (progress) => change({ progress }),
    onLoaded() {
      loadedOnce.current = true;
      rebuilds.current = 0;
      change({ slow: false, opened: true });
    },
    onEnded: () => change({ loading: false, progress: 1 }),
    onFailed() {
      if (!closed.current) change({ failure: 'load' });
    },
    onHttpError: takeHttpError,
    onRendererLost: rebuild,
  } satisfies Partial<WebPageProps>;

  return {
    page,
    webEvents,
    askToLeave,
    stay: () => change({ leaving: false }),
    leave: () => close(),
    goBack() {
      if (page.leaving) change({ leaving: false });
      else if (page.canGoBack && !page.failure) view.current?.back();
      else askToLeave();
    },
    tryAgain() {
      cancelDeferred();
      change({ failure: null, slow: false });
      view.current?.reload();
    },
    openInBrowser() {
      if (closed.current) return;
      notePaidOutside();
      close();
      openAddress(initialUrl).catch(alertNotOpened);
    },
  };
}

function notePaidOutside(): void {
  const paidId = useGatewayCheckout.getState().meta?.paidId;
  if (paidId) void notePaymentOutside(paidId);
}

function alertNotOpened(): void {
  alert({
    title: t('تعذّر فتح بوّابة الدفع', 'Could not open payment gateway'),
    message: t(
      'لم نتمكن من فتح صفحة الدفع على هذا الهاتف. اضغط «أكمل الدفع» في صفحة الطلب أو تواصل مع الدعم.',
      "We couldn't open the payment page on this phone. Tap Complete payment on the order or contact support.",
    ),
  });
}
