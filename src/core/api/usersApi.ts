import { cachedRead, READ_KEYS } from '../reads/readCache';
import type {
  AppLocale,
  FreelancerProfile,
  HomeSummary,
  ListingLimits,
  SignupIntent,
  User,
} from '../records/account';
import type { PersonRef } from '../records/people';
import { api, bodyOf } from './client';
import { path } from './path';
import { withListsOf } from './tidyAnswer';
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
  /** Empty once the account is gone. */
  blocked: Partial<PersonRef>;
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
      () => bodyOf(api.get<HomeSummary>('/users/me/home-summary')),
      { ttlMs: HOME_SUMMARY_REUSE_MS, fresh },
    ),

  getListingLimits: ({ fresh = false }: { fresh?: boolean } = {}): Promise<ListingLimits> =>
    cachedRead(READ_KEYS.limits, () => bodyOf(api.get<ListingLimits>('/users/me/limits')), {
      ttlMs: LIMITS_REUSE_MS,
      fresh,
    }),

  exportMyData: (): Promise<unknown> =>
    bodyOf(api.post('/gdpr/export', undefined, { asSent: true })),

  requestEmailChange: async (currentPassword: string, newEmail: string): Promise<void> => {
    await api.post('/users/email/change', {
      current_password: currentPassword,
      new_email: newEmail,
    });
  },

  uploadAvatar: (photo: UploadAsset): Promise<unknown> =>
    bodyOf(uploadImageMultipart('/users/avatar', photo, 'avatar')),
  removeAvatar: (): Promise<unknown> => bodyOf(api.delete('/users/avatar')),

  /** Callers load the account again afterwards. */
  updateProfile: (changes: ProfileChanges): Promise<unknown> =>
    bodyOf(api.put('/users/profile', changes)),

  changeUsername: (username: string): Promise<unknown> =>
    bodyOf(api.put('/users/me/username', { username })),
  checkUsername: (username: string) =>
    bodyOf(
      api.get<{ available: boolean; message_ar: string; message_en: string }>(
        '/users/me/username/check',
        { params: { username } },
      ),
    ),

  getEmailPrefs: () =>
    withListsOf(bodyOf(api.get<EmailPrefs>('/users/me/email-prefs')), 'categories'),
  updateEmailPrefs: (changes: Record<string, boolean>) =>
    bodyOf(api.patch<Pick<EmailPrefs, 'prefs'>>('/users/me/email-prefs', changes)),
  setMasterEmailEnabled: async (enabled: boolean): Promise<void> => {
    await api.put('/users/me/email-preferences', { email_notifications_enabled: enabled });
  },

  updateLocale: async (locale: AppLocale): Promise<void> => {
    await api.put('/users/me/locale', { locale });
  },
  setSignupIntent: async (intent: SignupIntent): Promise<void> => {
    await api.put('/users/me/signup-intent', { intent });
  },

  getFreelancerProfile: (username: string) =>
    withListsOf(bodyOf(api.get<FreelancerProfile>(path`/users/profile/${username}`)), 'skills'),
  searchFreelancers: (query: FreelancerQuery = {}) =>
    withListsOf(
      bodyOf(
        api.get<{ users: FreelancerProfile[]; page: number; total_pages: number }>(
          '/users/freelancers',
          { params: query },
        ),
      ),
      'users',
    ),

  /** Unknown people are missing in the answer. */
  presence: (ids: string[]) =>
    bodyOf(
      api.get<{ presence: Record<string, PresenceEntry> }>('/users/presence', {
        params: { ids: ids.join(',') },
      }),
    ),

  blockUser: (userId: string, reason?: string): Promise<unknown> =>
    bodyOf(api.post(path`/users/${userId}/block`, { reason: reason ?? null })),
  listMyBlocks: async (query: { page?: number; page_size?: number } = {}) => {
    const answer = await bodyOf(
      api.get<{ blocks?: UserBlock[] }>('/users/me/blocks', { params: query }),
    );
    // Somebody whose account is gone can be unblocked, too.
    const blocks = (answer.blocks ?? []).map((block) => ({
      ...block,
      blocked: block.blocked ?? {},
    }));
    return { ...answer, blocks };
  },
  unblockById: async (blockId: string): Promise<void> => {
    await api.delete(path`/users/me/blocks/${blockId}`);
  },
};
