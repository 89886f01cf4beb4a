import {
  CrashBoundary,
  captureCrash,
  crashBreadcrumb,
  setCrashTags,
  setCrashUser,
  startCrashClient,
} from '@/device/crashClient';
import { distributionChannel, hasGms, version } from './config';
import { beforeCrashSend } from './crashScrubbing';

/** The crash service's connection string; without one, nothing is sent. */
const CRASH_ENDPOINT = process.env.EXPO_PUBLIC_CRASH_ENDPOINT ?? '';
const RELEASE = `nuvel-mobile@${version}`;
const ENVIRONMENT = 'production';
const ERROR_RATE = 1;
const TRACE_RATE = 0.1;
const SESSION_MS = 30_000;

let started = false;

export function initCrashReporting(): void {
  if (started) return;
  try {
    startCrashClient(
      {
        endpoint: CRASH_ENDPOINT,
        release: RELEASE,
        dist: version,
        environment: ENVIRONMENT,
        errorRate: ERROR_RATE,
        traceRate: TRACE_RATE,
        sessionMs: SESSION_MS,
      },
      beforeCrashSend,
    );
    setCrashTags({
      platform: 'android',
      app: 'nuvel-mobile',
      channel: distributionChannel(),
      gms: hasGms() ? 'yes' : 'no',
    });
    started = true;
    crashBreadcrumb({
      category: 'app',
      message: 'Crash reporting started',
      level: 'info',
      data: { release: RELEASE, env: ENVIRONMENT },
    });
  } catch (error) {
    console.warn('Crash reporting could not start', error);
  }
}

/** Reporting must never get in the app's way: no call before the start, no failure after it. */
function safely(report: () => void): void {
  if (!started) return;
  try {
    report();
  } catch {
    // Nobody is left to tell.
  }
}

export function setCrashReportUser(id: string, username: string): void {
  safely(() => setCrashUser({ id, username }));
}

export function clearCrashReportUser(): void {
  safely(() => setCrashUser(null));
}

export function setCrashReportTags(tags: Record<string, string | null | undefined>): void {
  const known = Object.entries(tags).filter((tag): tag is [string, string] => !!tag[1]);
  safely(() => setCrashTags(Object.fromEntries(known)));
}

export function addCrashBreadcrumb(
  category: string,
  message: string,
  data?: Record<string, unknown>,
): void {
  safely(() => crashBreadcrumb({ category, message, level: 'warning', data }));
}

export function captureCrashError(error: unknown, context?: Record<string, unknown>): void {
  safely(() => captureCrash(error, context));
}

/** Shows the fallback, with a way to draw anew, where the part of the app below it breaks. */
export const CrashErrorBoundary = CrashBoundary;
