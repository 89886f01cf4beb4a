import { cachedRead, READ_KEYS } from '../reads/readCache';
import { api } from './client';

const ANNOUNCEMENT_REUSE_MS = 60_000;

/** What the platform tells everybody. */
export type Announcement = {
  is_active: boolean;
  ends_at: string | null;
  /** Either text may be empty. */
  message_ar: string;
  message_en: string;
  severity: 'info' | 'warning' | 'critical';
  /** Another time means another announcement. */
  updated_at: string;
};

export const systemApi = {
  /** Null when there is none. */
  getAnnouncement: ({ fresh }: { fresh?: boolean } = {}): Promise<Announcement | null> =>
    cachedRead(READ_KEYS.announcement, readAnnouncement, {
      ttlMs: ANNOUNCEMENT_REUSE_MS,
      fresh,
      volatile: false,
    }),
};

async function readAnnouncement(): Promise<Announcement | null> {
  const { status, data } = await api.get<Announcement | ''>('/system/announcement', {
    mayBeEmpty: true,
    validateStatus: (answer) => answer === 200 || answer === 204,
  });
  return status === 200 && data ? data : null;
}
