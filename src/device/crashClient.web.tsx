import { Component, type ComponentType, type ErrorInfo, type ReactNode } from 'react';
import type { CrashBoundaryProps, CrashBreadcrumb, CrashEvent, CrashSettings } from './crashClient';
import { isSandboxBuild } from './sandboxBuild';

const MAX_BREADCRUMBS = 100;

let client: { settings: CrashSettings; beforeSend: (event: CrashEvent) => CrashEvent } | null =
  null;
let user: CrashEvent['user'];
let tags: Record<string, string> = {};
let breadcrumbs: CrashBreadcrumb[] = [];

export function startCrashClient(
  settings: CrashSettings,
  beforeSend: (event: CrashEvent) => CrashEvent,
): void {
  if (client) return;
  client = { settings, beforeSend };
  window.addEventListener('error', (event) => captureCrash(event.error ?? event.message));
  window.addEventListener('unhandledrejection', (event) => captureCrash(event.reason));
}

export function setCrashUser(next: { id: string; username: string } | null): void {
  user = next ?? undefined;
}

export function setCrashTags(next: Record<string, string>): void {
  tags = { ...tags, ...next };
}

export function crashBreadcrumb(breadcrumb: CrashBreadcrumb): void {
  breadcrumbs = [...breadcrumbs, breadcrumb].slice(-MAX_BREADCRUMBS);
}

/** The local marketplace keeps the reports; any other browser build sends none. */
export function captureCrash(error: unknown, context?: Record<string, unknown>): void {
  if (!client || !isSandboxBuild) return;
  const { settings, beforeSend } = client;
  const exception =
    error instanceof Error
      ? { type: error.name, value: error.message }
      : { type: 'Error', value: String(error) };
  const event = beforeSend({
    user: user && { ...user },
    tags: { ...tags },
    contexts: { device: { model: 'browser' }, ...(context && { extra: { ...context } }) },
    exception: { values: [exception] },
    breadcrumbs: breadcrumbs.map((breadcrumb) => ({ ...breadcrumb })),
  });
  const report = {
    event_id: crypto.randomUUID().replaceAll('-', ''),
    timestamp: new Date().toISOString(),
    release: settings.release,
    dist: settings.dist,
    environment: settings.environment,
    ...event,
  };
  fetch('/sandbox/crashes', {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(report),
    keepalive: true,
  }).catch(() => {});
}

export function wrapRoot<P extends object>(Root: ComponentType<P>): ComponentType<P> {
  return Root;
}

export class CrashBoundary extends Component<CrashBoundaryProps, { failed: boolean }> {
  override state = { failed: false };

  static getDerivedStateFromError() {
    return { failed: true };
  }

  override componentDidCatch(error: unknown, info: ErrorInfo) {
    captureCrash(error, { componentStack: info.componentStack });
  }

  override render(): ReactNode {
    if (!this.state.failed) return this.props.children;
    return this.props.fallback(() => this.setState({ failed: false }));
  }
}

/** Traces of screens are of no use from a browser on the developer's own machine. */
export function startScreenSpan(_name: string): { end(): void } {
  return { end() {} };
}
