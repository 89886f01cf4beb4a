import { runningBundleId } from '@/device/codeUpdates';
import { deviceValue } from '@/device/deviceValue';

export type StartKind = 'fg' | 'headless';
export type RollbackCause = 'foreground_start' | 'headless_start' | 'unknown';
type Starts = { fg: number; headless: number; firstCommitMs?: number };

/** How often each recent bundle of the app's code was started, with and without a screen. */
export type LaunchRecord = { bundles: Record<string, Starts>; retried: string[]; order: string[] };

const RECORDED_BUNDLES = 6;

export function parseLaunchRecord(text?: string | null): LaunchRecord {
  let stored: Partial<LaunchRecord> | null = null;
  try {
    stored = text ? JSON.parse(text) : null;
  } catch {
    // An unreadable record counts as none.
  }
  const list = (value: unknown): string[] => (Array.isArray(value) ? value : []);
  const bundles = stored?.bundles;
  return {
    bundles:
      bundles && typeof bundles === 'object' && !Array.isArray(bundles) ? { ...bundles } : {},
    retried: list(stored?.retried),
    order: list(stored?.order),
  };
}

const launches = deviceValue('nuvel:ota-launches', parseLaunchRecord);

export const readLaunchRecord = async () => (await launches.read()) ?? parseLaunchRecord();

export function withRun(
  record: LaunchRecord,
  bundleId: string,
  kind: StartKind,
  ms?: number,
): LaunchRecord {
  const starts = { ...(record.bundles[bundleId] ?? { fg: 0, headless: 0 }) };
  starts[kind] += 1;
  if (kind === 'fg' && Number.isFinite(ms)) starts.firstCommitMs = Math.max(0, Math.round(ms!));

  const known = record.order.includes(bundleId) ? record.order : [...record.order, bundleId];
  const order = known.slice(-RECORDED_BUNDLES);
  const bundles = { ...record.bundles, [bundleId]: starts };
  for (const dropped of known.slice(0, -RECORDED_BUNDLES)) delete bundles[dropped];
  return { bundles, order, retried: record.retried.filter((id) => order.includes(id)) };
}

// Changes follow one another, so that none writes over the other.
let lastChange: Promise<unknown> = Promise.resolve();

function change(next: (record: LaunchRecord) => LaunchRecord): Promise<unknown> {
  lastChange = lastChange.then(async () => launches.write(next(await readLaunchRecord())));
  return lastChange;
}

export async function recordRun(
  bundleId: string | null,
  kind: StartKind,
  ms?: number,
): Promise<void> {
  if (bundleId) await change((record) => withRun(record, bundleId, kind, ms));
}

export function recordHeadlessStart(): Promise<unknown> {
  return recordRun(currentBundleId(), 'headless');
}

export function currentBundleId(): string | null {
  try {
    const id: unknown = runningBundleId();
    return typeof id === 'string' && id ? id : null;
  } catch {
    return null;
  }
}

export function classifyRollback(record: LaunchRecord, bundleId?: string | null): RollbackCause {
  const starts = bundleId ? record.bundles[bundleId] : undefined;
  if (starts && starts.fg > 0) return 'foreground_start';
  if (starts && starts.headless > 0) return 'headless_start';
  return 'unknown';
}

/** A bundle that only ever started without a screen gets one more chance. */
export function shouldRetryRollback(
  record: LaunchRecord,
  crashedId: string | null | undefined,
  history: string[],
): boolean {
  if (!crashedId || record.retried.includes(crashedId)) return false;
  const failed = history.length > 0 ? history : [crashedId];
  return failed.every((id) => classifyRollback(record, id) === 'headless_start');
}

export function markRetried(bundleId: string): Promise<unknown> {
  return change((record) =>
    record.retried.includes(bundleId)
      ? record
      : { ...record, retried: [...record.retried, bundleId] },
  );
}
