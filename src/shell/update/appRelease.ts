import { api } from '@/core/api/client';
import { distributionChannel, version } from '@/core/config';

export type AppRelease = { latest?: string; min_supported?: string; store_url: string };

/** What the server says of this version: still fine, a newer one is out, or too old. */
export type ServerState = 'none' | 'available' | 'required';

export const CURRENT_APP_VERSION = version;

export async function fetchAppRelease(): Promise<AppRelease | null> {
  try {
    const { data } = await api.get<{ android?: AppRelease }>('/system/app-release', {
      params: { channel: distributionChannel() },
    });
    return data.android?.store_url ? data.android : null;
  } catch {
    return null;
  }
}

/** Compares dotted versions part by part; a missing or unreadable part counts as 0. */
export function compareVersions(a: string, b: string): -1 | 0 | 1 {
  const parts = (text: string) =>
    text
      .trim()
      .split('.')
      .map((part) => Number.parseInt(part, 10) || 0);
  const left = parts(a);
  const right = parts(b);
  for (let i = 0; i < Math.max(left.length, right.length); i++) {
    const difference = (left[i] ?? 0) - (right[i] ?? 0);
    if (difference !== 0) return difference < 0 ? -1 : 1;
  }
  return 0;
}

export function updateState(
  release: AppRelease | null,
  current: string = CURRENT_APP_VERSION,
): ServerState {
  if (!release) return 'none';
  const { min_supported, latest } = release;
  if (min_supported && compareVersions(current, min_supported) < 0) return 'required';
  if (latest && compareVersions(current, latest) < 0) return 'available';
  return 'none';
}
