import type { ComponentType, ReactElement, ReactNode } from 'react';

export type CrashSettings = {
  endpoint: string;
  release: string;
  dist: string;
  environment: string;
  /** Share of error events sent, 0 to 1. */
  errorRate: number;
  /** Share of performance traces sent, 0 to 1. */
  traceRate: number;
  sessionMs: number;
};

export type CrashBreadcrumb = {
  category?: string;
  message?: string;
  level?: 'info' | 'warning' | 'error';
  data?: Record<string, unknown>;
};

/** The parts of a report that the app reads or cleans before it leaves the device. */
export type CrashEvent = {
  message?: string;
  user?: Record<string, unknown>;
  tags?: Record<string, unknown>;
  extra?: Record<string, unknown>;
  contexts?: Record<string, Record<string, unknown> | undefined>;
  request?: {
    url?: string;
    method?: string;
    data?: unknown;
    query_string?: unknown;
    cookies?: unknown;
    headers?: Record<string, string>;
  };
  exception?: { values?: { type?: string; value?: string }[] };
  breadcrumbs?: CrashBreadcrumb[];
  /** Of performance traces only, like the next one. */
  transaction?: string;
  spans?: { description?: string; data?: Record<string, unknown> }[];
};

function client() {
  return require('@sentry/react-native') as typeof import('@sentry/react-native');
}

const SCREEN_IDLE_MS = 1000;
const SCREEN_FINAL_MS = 15_000;

export function startCrashClient(
  settings: CrashSettings,
  beforeSend: (event: CrashEvent) => CrashEvent,
): void {
  client().init({
    dsn: settings.endpoint,
    release: settings.release,
    dist: settings.dist,
    environment: settings.environment,
    sampleRate: settings.errorRate,
    tracesSampleRate: settings.traceRate,
    enableAutoSessionTracking: true,
    sessionTrackingIntervalMillis: settings.sessionMs,
    sendDefaultPii: false,
    beforeSend: (event) => beforeSend(event as CrashEvent) as typeof event,
    beforeSendTransaction: (event) => beforeSend(event as CrashEvent) as typeof event,
    beforeBreadcrumb(breadcrumb) {
      // Crashes of the phone's own code are sent without `beforeSend`, so the trail is clean from the
      // start. What was logged is in its message; the logged objects themselves can be huge.
      const { data, ...rest } = breadcrumb;
      const kept = breadcrumb.category === 'console' ? rest : breadcrumb;
      const [clean] = beforeSend({ breadcrumbs: [kept as CrashBreadcrumb] }).breadcrumbs ?? [];
      return (clean ?? null) as typeof breadcrumb | null;
    },
  });
}

export function setCrashUser(user: { id: string; username: string } | null): void {
  client().setUser(user);
}

export function setCrashTags(tags: Record<string, string>): void {
  client().setTags(tags);
}

export function crashBreadcrumb(breadcrumb: CrashBreadcrumb): void {
  client().addBreadcrumb(breadcrumb);
}

/** The context belongs to this report alone. */
export function captureCrash(error: unknown, context?: Record<string, unknown>): void {
  const { withScope, captureException } = client();
  withScope((scope) => {
    if (context) scope.setContext('extra', context);
    captureException(error);
  });
}

export function wrapRoot<P extends object>(Component: ComponentType<P>): ComponentType<P> {
  return client().wrap(Component as ComponentType<Record<string, unknown>>) as ComponentType<P>;
}

export type CrashBoundaryProps = {
  fallback: (reset: () => void) => ReactElement;
  children: ReactNode;
};

export function CrashBoundary({ fallback, children }: CrashBoundaryProps) {
  const { ErrorBoundary } = client();
  return (
    <ErrorBoundary fallback={({ resetError }) => fallback(resetError)}>{children}</ErrorBoundary>
  );
}

/** A trace of one screen; it ends by itself when the screen has come to rest. */
export function startScreenSpan(name: string): { end(): void } {
  const span = client().startIdleNavigationSpan(
    { name, op: 'navigation', forceTransaction: true },
    { idleTimeout: SCREEN_IDLE_MS, finalTimeout: SCREEN_FINAL_MS },
  );
  return { end: () => span?.end() };
}
