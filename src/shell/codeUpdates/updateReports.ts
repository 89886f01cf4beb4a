import { addCrashBreadcrumb, captureCrashError, setCrashReportTags } from '@/core/crashReports';
import * as client from '@/device/codeUpdates';
import { msSinceJsStart } from '../startTime';
import {
  classifyRollback,
  currentBundleId,
  markRetried,
  readLaunchRecord,
  recordRun,
  shouldRetryRollback,
} from './launchRecord';

type UpdateClient = Pick<
  typeof client,
  | 'runningBundleId'
  | 'builtInBundleId'
  | 'codeFingerprint'
  | 'codeChannel'
  | 'crashHistory'
  | 'clearCrashHistory'
>;

const DOWNLOAD_FAILED =
  /^(Failed to download bundle|Download incomplete: received \d+ bytes, expected \d+ bytes)$/;
const REFUSED_BUNDLE = 'is in crashed history and cannot be applied';
const FINGERPRINT_CHARS = 8;

export function otaActive(developmentBuild: boolean, platform: string): boolean {
  return !developmentBuild && platform === 'android';
}

function messageOf(error: unknown): string {
  return error instanceof Error ? error.message : String(error);
}

function leaveBreadcrumb(message: string, error: unknown): void {
  addCrashBreadcrumb('ota', message, { message: messageOf(error) });
}

/** The client's own source, whose check waits first and turns every failure into "no update". */
export function createOtaResolver(
  baseUrl: string,
  beforeCheck?: () => Promise<unknown>,
): client.CodeUpdateSource {
  const source = client.defaultCodeUpdateSource(baseUrl);
  return {
    ...source,
    checkUpdate: async (args) => {
      await beforeCheck?.().catch(() => {});
      try {
        return (await source.checkUpdate?.(args)) ?? null;
      } catch (error) {
        leaveBreadcrumb('update check failed', error);
        return null;
      }
    },
  };
}

export function reportOtaError(error: unknown): void {
  const message = messageOf(error);
  if (DOWNLOAD_FAILED.test(message)) leaveBreadcrumb('bundle download failed', error);
  else if (message.includes(REFUSED_BUNDLE)) {
    leaveBreadcrumb('rolled-back bundle not re-applied', error);
  } else captureCrashError(error, { area: 'ota-update' });
}

async function reportRollback(
  crashedId: string | undefined,
  firstFrameMs: number,
  updates: UpdateClient,
): Promise<void> {
  const record = await readLaunchRecord();
  let history: string[] = [];
  try {
    history = updates.crashHistory();
  } catch {
    // Without a history the crashed bundle alone is judged.
  }
  let retryScheduled = false;
  if (crashedId && shouldRetryRollback(record, crashedId, history)) {
    try {
      retryScheduled = updates.clearCrashHistory() === true;
    } catch {
      // Not cleared: the client goes on refusing the bundle.
    }
    if (retryScheduled) await markRetried(crashedId);
  }
  const crashed = crashedId ? record.bundles[crashedId] : undefined;
  captureCrashError(new Error('OTA bundle rolled back on launch'), {
    area: 'ota-rollback',
    crashedBundleId: crashedId ?? 'unknown',
    runningBundleId: currentBundleId() ?? 'unknown',
    cause: classifyRollback(record, crashedId),
    crashedForegroundStarts: crashed?.fg ?? 0,
    crashedHeadlessStarts: crashed?.headless ?? 0,
    crashHistorySize: history.length,
    retryScheduled,
    firstFrameMs,
  });
}

export async function handleOtaLaunch(
  launch: client.CodeLaunch,
  updates: UpdateClient = client,
): Promise<void> {
  const firstFrameMs = msSinceJsStart();
  try {
    if (launch.status === 'RECOVERED') {
      await reportRollback(launch.crashedBundleId, firstFrameMs, updates);
    }
  } finally {
    await recordRun(currentBundleId(), 'fg', firstFrameMs);
  }
}

export function reportOtaLaunch(launch: client.CodeLaunch): void {
  handleOtaLaunch(launch).catch(() => {});
}

function textOrNone(read: () => unknown): string {
  try {
    const value = read();
    return typeof value === 'string' ? value : '';
  } catch {
    return '';
  }
}

export function otaBuildTags(updates: UpdateClient = client): Record<string, string> {
  const running = textOrNone(updates.runningBundleId);
  const embedded = running !== '' && running === textOrNone(updates.builtInBundleId);
  return {
    ota_bundle: embedded ? 'embedded' : running,
    ota_fingerprint: textOrNone(updates.codeFingerprint).slice(0, FINGERPRINT_CHARS),
    ota_channel: textOrNone(updates.codeChannel),
  };
}

export function tagOtaBuild(): void {
  try {
    setCrashReportTags(otaBuildTags());
  } catch {
    // Tags only help to read a report.
  }
}
