import axios, {
  AxiosError,
  type AxiosResponse,
  type InternalAxiosRequestConfig,
  isAxiosError,
  isCancel,
} from 'axios';
import { API_BASE } from '../config';
import { isNoResponseError, markOffline, markOnline, setConnectivityProbe } from '../connectivity';
import { noteResponse } from '../orders/ordersBadge';
import { sessionNumber } from '../personalMemory';
import { noteWrite } from '../reads/readCache';
import { currentToken, refreshSession } from '../session/tokenRefresh';
import { getSecureItem, SECURE_KEYS } from '../session/tokenStore';
import { isAr } from '../words';
import { APP_HEADERS } from './appHeaders';
import { deferMsFor } from './bootWindow';
import { errorAnswer, isForeignPage } from './errorBody';
import { asWritten, tidyAnswer } from './tidyAnswer';

export const DEFAULT_TIMEOUT_MS = 30_000;
export const GET_TIMEOUT_MS = 15_000;
export const UPLOAD_TIMEOUT_MS = 600_000;
const PROBE_TIMEOUT_MS = 8000;
const RESEND_MIN_MS = 400;
const RESEND_SPREAD_MS = 400;

const NO_BEARER =
  /\/auth\/(login|register|social|phone\/send-otp|phone\/verify-otp|refresh|forgot-password|reset-password|resend-verification|verify-email(?![\w-]))/;
const PRE_SESSION =
  /\/auth\/(refresh|login|register|social|phone|2fa\/verify|2fa\/recovery|reactivate)/;
const SESSION_NEUTRAL = /\/push-tokens/;
/** What the app sends by itself: all that it has read still stands afterwards. */
const CHANGES_NO_READ = /\/(metrics\/|push-tokens|track-view|me\/locale|auth\/ws-ticket)/;
/** Stands in place of the session's number on a call that brings a bearer of its own. */
const NO_SESSION = -1;

/** What the client notes on a call; it stays with the call when that is sent again. */
type Request = InternalAxiosRequestConfig & {
  /** The session in which the call was made. */
  session?: number;
  /** When it went out, on a clock that nobody can set. */
  sentAt?: number;
  networkRetried?: boolean;
  refreshReplayed?: boolean;
};

declare module 'axios' {
  interface AxiosRequestConfig {
    /** A read whose answer may be empty, or null. */
    mayBeEmpty?: boolean;
    /** The answer is for somebody else, who needs it to the letter. */
    asSent?: boolean;
  }
}

export const api = axios.create({
  baseURL: API_BASE,
  timeout: DEFAULT_TIMEOUT_MS,
  headers: { 'Content-Type': 'application/json' },
  paramsSerializer: { indexes: null },
  transitional: { clarifyTimeoutError: true },
  // No cookies are in use: a browser would search them before every call.
  withXSRFToken: false,
});

api.interceptors.request.use(prepare);
api.interceptors.response.use(refuseUnusable, refuseForeignPage);
api.interceptors.response.use((answer) => {
  if (!answer.config.asSent) tidyAnswer(answer.data);
  markOnline();
  noteResponse(answer.config.method, answer.config.url);
  if (mayChangeReads(answer.config)) noteWrite();
  return answer;
}, recover);

/** Whether the server is there; its words don't matter, as long as they are no page of somebody else's. */
setConnectivityProbe(() =>
  api.get('/health', {
    timeout: PROBE_TIMEOUT_MS,
    mayBeEmpty: true,
    transformResponse: (text: unknown) => (/^\s*</.test(String(text)) ? text : null),
  }),
);

export function getApiBaseUrl(): string {
  return API_BASE;
}

/** The entity of an answer that may come bare or under a `data` key. */
export function unwrapEntity<T>(body: unknown): T {
  const entity =
    typeof body === 'object' && body !== null && 'data' in body ? body.data : (body ?? null);
  if (entity === null || entity === undefined) {
    throw new Error('Empty response body from server');
  }
  return entity as T;
}

export async function bodyOf<T>(call: Promise<AxiosResponse<T>>): Promise<T> {
  return (await call).data;
}

/** For a write whose record is needed: an answer without it is none. */
export async function wholeAnswer<T>(
  call: Promise<AxiosResponse<T>>,
  isWhole: (record: T) => unknown,
): Promise<AxiosResponse<T>> {
  const answer = await call;
  if (answer.data && isWhole(answer.data)) return answer;
  throw withoutAnswer(answer.config, AxiosError.ERR_BAD_RESPONSE);
}

/** The same for a record with an id. */
export async function recordOf<T extends { id: string }>(call: Promise<AxiosResponse<T>>) {
  return (await wholeAnswer(call, ({ id }) => id)).data;
}

export async function entityOf<T>(call: Promise<AxiosResponse<unknown>>): Promise<T> {
  const { data } = await wholeAnswer(call, (body) => unwrapEntity<{ id?: string }>(body).id);
  return unwrapEntity<T>(data);
}

// ---- Sending ----

async function prepare(request: Request): Promise<Request> {
  request.session ??= request.headers.has('Authorization') ? NO_SESSION : sessionNumber();
  request.headers.set({ ...APP_HEADERS, 'X-App-Features': 'deliverables' });
  request.headers.set('X-Locale', isAr ? 'ar' : 'en');
  request.params = asWritten(request.params);
  request.data = asWritten(request.data);

  const url = request.url ?? '';
  const wait = deferMsFor(url);
  if (wait > 0) await pause(wait);

  if (isGet(request.method) && request.timeout === DEFAULT_TIMEOUT_MS) {
    request.timeout = GET_TIMEOUT_MS;
  }
  if (!NO_BEARER.test(url)) await addBearer(request);
  request.sentAt = performance.now();
  return request;
}

async function addBearer(request: Request): Promise<void> {
  // What one person started never travels under the next person's name.
  const isOver = () => request.session !== sessionNumber();
  const token = isOver() ? null : await currentToken();
  if (!token || isOver()) return;
  request.headers.set('Authorization', bearer(token));
  if (request.headers.has('X-Refresh-Token')) {
    // It tells the server which session this is, and each refresh replaces it.
    request.headers.set('X-Refresh-Token', await getSecureItem(SECURE_KEYS.REFRESH_TOKEN));
  }
}

function bearer(token: string): string {
  return `Bearer ${token}`;
}

/** The settings of a call for a session that has ended on this phone, but not yet on the server. */
export function asEndedSession(accessToken: string | undefined) {
  return accessToken ? { headers: { Authorization: bearer(accessToken) } } : undefined;
}

// ---- Failing ----

/**
 * Such as a gateway's own page with status 200. That isn't the server's word, so that nobody knows
 * whether it has done anything: the same as no answer.
 */
function refuseUnusable(answer: AxiosResponse): AxiosResponse {
  const { config, data } = answer;
  const isEmpty = (data ?? '') === '';
  const isMissing = isEmpty && isGet(config.method) && !config.mayBeEmpty;
  if (isMissing || (typeof data === 'string' && !isEmpty)) {
    throw withoutAnswer(config, AxiosError.ERR_BAD_RESPONSE);
  }
  return answer;
}

/** The same where a firewall's page looks like a refusal: it must not sign anybody out. */
function refuseForeignPage(failure: AxiosError): never {
  if (!isForeignPage(failure) || !failure.config) throw failure;
  throw withoutAnswer(failure.config, AxiosError.ERR_BAD_RESPONSE);
}

function withoutAnswer(config: InternalAxiosRequestConfig, code: string): AxiosError {
  return new AxiosError('No usable answer', code, config);
}

async function recover(failure: unknown): Promise<unknown> {
  if (isAxiosError(failure) && ranOutOfTime(failure)) failure.code = AxiosError.ETIMEDOUT;
  tidyAnswer(errorAnswer(failure)?.body);
  const resend = shouldRetryRequest(failure);
  if (errorAnswer(failure)) markOnline();
  else if (!resend && isLineDead(failure)) markOffline();

  const request = (failure as AxiosError).config as Request | undefined;
  if (!request) throw failure;
  if (mayChangeReads(request) && mayHaveBeenDone(failure)) noteWrite();
  if (resend) {
    request.networkRetried = true;
    await pause(retryDelayMs());
    return api(request);
  }

  const url = request.url ?? '';
  if (
    errorAnswer(failure)?.status !== 401 ||
    request.refreshReplayed ||
    PRE_SESSION.test(url) ||
    SESSION_NEUTRAL.test(url) ||
    !(await renewedSession(request))
  ) {
    throw failure;
  }
  await addBearer(request);
  return api(request);
}

/** Something answered, if not what was asked for. */
function isLineDead(failure: unknown): boolean {
  return isNoResponseError(failure) && (failure as AxiosError).code !== AxiosError.ERR_BAD_RESPONSE;
}

/** The phone reports a time-out like a dead line; only the time that has passed tells them apart. */
function ranOutOfTime({ code, config }: AxiosError): boolean {
  const { sentAt, timeout }: Partial<Request> = config ?? {};
  if (code !== AxiosError.ERR_NETWORK || sentAt === undefined || !timeout) return false;
  return performance.now() - sentAt >= timeout;
}

/** Whether the server may have done what it was asked, although no good answer came. */
function mayHaveBeenDone(failure: unknown): boolean {
  const status = errorAnswer(failure)?.status;
  return status === undefined || status >= 500;
}

/** A read that met a dead network or an overloaded server gets a second chance; a write never. */
function shouldRetryRequest(failure: unknown): boolean {
  if (!isAxiosError(failure) || isCancel(failure) || !failure.config) return false;
  const request: Request = failure.config;
  if (request.networkRetried || !isGet(request.method) || request.url?.includes('/health')) {
    return false;
  }
  const status = failure.response?.status;
  return status === undefined || (status >= 502 && status <= 504);
}

function retryDelayMs(random: number = Math.random()): number {
  return RESEND_MIN_MS + Math.round(random * RESEND_SPREAD_MS);
}

/**
 * After a 401: true when the session has another access token, and the call may be sent again. When
 * none could be had just then, the 401 says nothing about the session, and the call had no answer.
 */
async function renewedSession(request: Request): Promise<boolean> {
  const { session } = request;
  const isOver = () => session !== sessionNumber();
  if (isOver()) return false;
  try {
    const sent = request.headers.get('Authorization');
    const stored = await getSecureItem(SECURE_KEYS.ACCESS_TOKEN);
    // A slow answer: the token it refused was replaced while it was under way. The newer one may
    // have ended, too, so that only a refresh of its own uses up the call's one replay.
    const alreadyRenewed = !!sent && !!stored && sent !== bearer(stored);
    if (!alreadyRenewed) {
      request.refreshReplayed = true;
      await refreshSession();
    }
  } catch (cause) {
    if (isOver()) return false;
    if (!isRefusedRefresh(cause)) {
      if (isLineDead(cause)) markOffline();
      throw withoutAnswer(request, AxiosError.ERR_NETWORK);
    }
    // Of the calls that waited on the same refresh, the first one ends the session for all.
    onAuthFailure?.();
    return false;
  }
  return !isOver();
}

function isRefusedRefresh(cause: unknown): boolean {
  if (cause instanceof Error && cause.message === 'no_refresh_token') return true;
  const status = errorAnswer(cause)?.status;
  return status === 401 || status === 403;
}

let onAuthFailure: (() => void) | null = null;

/** The handler hears that the server no longer accepts the session, and ends it on this phone. */
export function setOnAuthFailure(handler: () => void): void {
  onAuthFailure = handler;
}

// ---- Small things ----

function isGet(method: string | undefined): boolean {
  return !method || method.toUpperCase() === 'GET';
}

function mayChangeReads({ method, url = '' }: InternalAxiosRequestConfig): boolean {
  return !isGet(method) && method?.toUpperCase() !== 'HEAD' && !CHANGES_NO_READ.test(url);
}

function pause(ms: number): Promise<void> {
  return new Promise((resolve) => setTimeout(resolve, ms));
}
