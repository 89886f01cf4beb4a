import { cachedRead, invalidateReads, READ_KEYS } from '../readCache';
import type {
  AppLocale,
  FreelancerProfile,
  HomeSummary,
  ListingLimits,
  SignupIntent,
  User,
} from '../records/account';
import type { PersonRef } from '../records/people';
import { api } from './client';
import { path } from './path';
import { type UploadAsset, uploadImageMultipart } from './uploads';

export const HOME_SUMMARY_REUSE_MS = 15_000;
const LIMITS_REUSE_MS = 30_000;
/** Most ids that one presence request may carry. */
export const USER_PRESENCE_MAX_IDS = 50;

/** Only the fields that changed. */
export type ProfileChanges = Partial<Omit<FreelancerProfile & User, 'id' | 'username'>>;

export type FreelancerQuery = {
  q?: string;
  sort_by?: 'rating' | 'newest';
  online_only?: boolean;
  page?: number;
  page_size?: number;
};

export type EmailPrefs = {
  prefs: Record<string, boolean>;
  master_enabled: boolean;
  categories: string[];
};

export type UserBlock = {
  /** The block's own id, not the person's. */
  id: string;
  blocked: Omit<PersonRef, 'id'> & { id?: string };
  reason?: string | null;
};

export type PresenceEntry = { online: boolean; last_seen_at: string | null };

export const usersApi = {
  suggestSellers: async (q: string, limit = 3): Promise<FreelancerProfile[]> => {
    const { data } = await api.get<{ freelancers?: FreelancerProfile[] }>('/users/suggest', {
      params: { q, limit },
    });
    return data.freelancers ?? [];
  },

  homeSummary: ({ fresh = false }: { fresh?: boolean } = {}): Promise<HomeSummary> =>
    cachedRead(
      READ_KEYS.homeSummary,
      async () => (await api.get<HomeSummary>('/users/me/home-summary')).data,
      { ttlMs: HOME_SUMMARY_REUSE_MS, fresh },
    ),

  getListingLimits: ({ fresh = false }: { fresh?: boolean } = {}): Promise<ListingLimits> =>
    cachedRead(
      READ_KEYS.limits,
      async () => (await api.get<ListingLimits>('/users/me/limits')).data,
      { ttlMs: LIMITS_REUSE_MS, fresh },
    ),

  exportMyData: async (): Promise<unknown> => (await api.post('/gdpr/export')).data,

  requestEmailChange: async (currentPassword: string, newEmail: string): Promise<void> => {
    await api.post('/users/email/change', {
      current_password: currentPassword,
      new_email: newEmail,
    });
  },

  uploadAvatar: (photo: UploadAsset): Promise<unknown> =>
    uploadImageMultipart('/users/avatar', photo, 'avatar'),
  removeAvatar: async (): Promise<unknown> => (await api.delete('/users/avatar')).data,

  /** Callers load the account again afterwards. */
  updateProfile: async (changes: ProfileChanges): Promise<unknown> =>
    (await api.put('/users/profile', changes)).data,

  changeUsername: async (username: string): Promise<unknown> =>
    (await api.put('/users/me/username', { username })).data,
  checkUsername: async (username: string) =>
    (
      await api.get<{ available: boolean; message_ar: string; message_en: string }>(
        '/users/me/username/check',
        { params: { username } },
      )
    ).data,

  getEmailPrefs: async () => (await api.get<EmailPrefs>('/users/me/email-prefs')).data,
  updateEmailPrefs: async (changes: Record<string, boolean>) =>
    (await api.patch<Pick<EmailPrefs, 'prefs'>>('/users/me/email-prefs', changes)).data,
  setMasterEmailEnabled: async (enabled: boolean): Promise<void> => {
    await api.put('/users/me/email-preferences', { email_notifications_enabled: enabled });
  },

  updateLocale: async (locale: AppLocale): Promise<void> => {
    await api.put('/users/me/locale', { locale });
  },
  setSignupIntent: async (intent: SignupIntent): Promise<void> => {
    await api.put('/users/me/signup-intent', { intent });
  },

  getFreelancerProfile: async (username: string) =>
    (await api.get<FreelancerProfile>(path`/users/profile/${username}`)).data,
  searchFreelancers: async (query: FreelancerQuery = {}) =>
    (
      await api.get<{ users: FreelancerProfile[]; page: number; total_pages: number }>(
        '/users/freelancers',
        { params: query },
      )
    ).data,

  /** Unknown people are missing in the answer. */
  presence: async (ids: string[]) =>
    (
      await api.get<{ presence: Record<string, PresenceEntry> }>('/users/presence', {
        params: { ids: ids.join(',') },
      })
    ).data,

  blockUser: async (userId: string, reason?: string): Promise<unknown> =>
    (await api.post(path`/users/${userId}/block`, { reason: reason ?? null })).data,
  listMyBlocks: async (query: { page?: number; page_size?: number } = {}) =>
    (await api.get<{ blocks: UserBlock[] }>('/users/me/blocks', { params: query })).data,
  unblockById: async (blockId: string): Promise<void> => {
    await api.delete(path`/users/me/blocks/${blockId}`);
  },
};

/** Forgets the summary, also one that is on its way: it may belong to a session that ended. */
export function resetHomeSummaryCache(): void {
  invalidateReads(READ_KEYS.homeSummary);
}
