import type { AxiosRequestConfig, AxiosResponse } from 'axios';
import type { TokenGrant, User } from '../records/account';
import { getSecureItem, SECURE_KEYS } from '../session/tokenStore';
import { requestTurnstile, withTurnstile } from './botChallenge';
import { api, asEndedSession, wholeAnswer } from './client';
import { path } from './path';
import { withLists } from './tidyAnswer';

export type Registration = {
  email: string;
  password: string;
  first_name: string;
  last_name: string;
  primary_role: 'client';
  terms_accepted: boolean;
};

export type AppleProfile = {
  first_name?: string;
  last_name?: string;
  nonce?: string;
  authorization_code?: string;
};

export type AccountDeletion = {
  confirmation: 'DELETE';
  reason: string;
  accept_payout_first: true;
  /** Only for accounts that have a password. */
  current_password?: string;
};

export type AuthSession = {
  id: string;
  user_agent: string | null;
  ip_address: string | null;
  created_at: string;
  last_used_at: string | null;
  is_current: boolean;
};

const challenged = (token?: string) =>
  token ? { headers: { 'X-Turnstile-Token': token } } : undefined;

/** Signs in, or asks for the second step. */
const grantFrom = (url: string, body: object, config?: AxiosRequestConfig) =>
  wholeAnswer(
    api.post<TokenGrant>(url, body, config),
    ({ access_token, partial_auth_token }) => access_token || partial_auth_token,
  );

/** Lets the server tell which of the sessions is this device's. */
async function getRefreshTokenHeaders(): Promise<Record<string, string>> {
  const token = await getSecureItem(SECURE_KEYS.REFRESH_TOKEN);
  return token ? { 'X-Refresh-Token': token } : {};
}

/** Every call gives the whole response. */
export const authApi = {
  register: (registration: Registration): Promise<AxiosResponse<TokenGrant>> =>
    withTurnstile(
      'register',
      (token) => grantFrom('/auth/register', registration, challenged(token)),
      requestTurnstile,
    ),

  login: (credentials: { email: string; password: string }): Promise<AxiosResponse<TokenGrant>> =>
    withTurnstile(
      'login',
      (token) => grantFrom('/auth/login', credentials, challenged(token)),
      requestTurnstile,
    ),

  socialLogin: (
    provider: 'google' | 'apple',
    token: string,
    termsAccepted = false,
    extra: AppleProfile = {},
  ) =>
    grantFrom('/auth/social', {
      provider,
      token,
      terms_accepted: termsAccepted,
      ...extra,
    }),

  reactivate: (reactivationToken: string) =>
    grantFrom('/auth/reactivate', { reactivation_token: reactivationToken }),

  getMe: async () => {
    const answer = await api.get<User>('/auth/me');
    return { ...answer, data: withLists(answer.data, 'skills') };
  },

  /** Ends a session that this phone has left already. */
  logout: ({ access_token, refresh_token }: TokenGrant, deviceId: string) =>
    api.post('/auth/logout', { refresh_token, device_id: deviceId }, asEndedSession(access_token)),

  totpVerify: (partialToken: string, code: string) =>
    grantFrom('/auth/2fa/verify', { partial_auth_token: partialToken, code }),

  totpRecovery: (partialToken: string, code: string) =>
    grantFrom('/auth/2fa/recovery', {
      partial_auth_token: partialToken,
      recovery_code: code,
    }),

  resendVerification: (email: string) =>
    api.post<{ address_blocked: boolean; retry_after: number }>('/auth/resend-verification', {
      email,
    }),

  verifyEmailCode: (code: string) => api.post('/auth/verify-email-code', { code }),
  forgotPassword: (email: string) => api.post('/auth/forgot-password', { email }),
  passwordCheck: (password: string) =>
    api.post<{ breached: boolean }>('/auth/password-check', { password }),

  sendPhoneOtp: (phone: string) => api.post('/auth/phone/send-otp', { phone }),
  verifyPhoneOtp: (phone: string, otp: string) =>
    grantFrom('/auth/phone/verify-otp', { phone, otp }),

  changePassword: (currentPassword: string, newPassword: string) =>
    api.put('/users/password', { current_password: currentPassword, new_password: newPassword }),

  setup2FA: () =>
    wholeAnswer(
      api.post<{ secret: string; otpauth_uri: string }>('/auth/2fa/setup'),
      ({ secret }) => secret,
    ),
  enable2FA: (code: string) =>
    wholeAnswer(
      api.post<{ recovery_codes: string[] }>('/auth/2fa/enable', { code }),
      ({ recovery_codes }) => recovery_codes,
    ),
  disable2FA: (passwordOrCode: string) =>
    api.post('/auth/2fa/disable', { password: passwordOrCode }),

  listSessions: async () =>
    api.get<AuthSession[]>('/auth/sessions', { headers: await getRefreshTokenHeaders() }),
  revokeSession: (id: string) => api.delete(path`/auth/sessions/${id}`),
  revokeOtherSessions: async () =>
    api.post('/auth/sessions/revoke-others', {}, { headers: await getRefreshTokenHeaders() }),

  deactivateAccount: () => api.delete('/users/account'),
  /** The state "held" means that payouts are still on their way. */
  permanentlyDeleteAccount: (deletion: AccountDeletion) =>
    api.delete<{ state: string }>('/gdpr/delete', { data: deletion }),
  cancelAccountDeletion: () => api.post('/gdpr/delete/cancel'),

  getWsTicket: () => api.post<{ ticket: string }>('/auth/ws-ticket'),
};
