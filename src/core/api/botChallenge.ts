import { create } from 'zustand';
import { t } from '../words';
import { errorAnswer, WordedFailure } from './errorBody';

const CHALLENGE_TIMEOUT_MS = 120_000;
const SITE_KEY = /^[\w-]{1,100}$/;
const USABLE_TOKEN = /^[!-~]{1,2048}$/;

export type TurnstileAction = 'login' | 'register' | 'support';
export type TurnstileRequest = { siteKey: string; action: TurnstileAction; requestId: string };
type Challenge = (request: Omit<TurnstileRequest, 'requestId'>) => Promise<string>;

export class TurnstileVerificationError extends WordedFailure {
  constructor() {
    super(
      t(
        'أُلغي التحقق أو تعذّر إكماله. حاول مجدداً.',
        'Verification cancelled or unavailable. Please try again.',
      ),
    );
    this.name = 'TurnstileVerificationError';
  }
}

/** The challenge that the app-wide host shows, if any. */
export const useTurnstile = create<{ pending: TurnstileRequest | null }>(() => ({ pending: null }));

let hostAvailable = false;
let challengeCount = 0;
let settle: ((token?: string) => void) | null = null;

/**
 * Makes a call that the server may guard: when it asks for proof of a human, the person solves the
 * challenge and the call goes out once more with the token.
 */
export async function withTurnstile<T>(
  action: TurnstileAction,
  call: (token?: string) => Promise<T>,
  challenge: Challenge,
): Promise<T> {
  try {
    return await call();
  } catch (refusal) {
    const siteKey = demandedSiteKey(refusal, action);
    if (!siteKey) throw refusal;
    const token = await challenge({ siteKey, action });
    if (!USABLE_TOKEN.test(token)) throw refusal;
    return call(token);
  }
}

function demandedSiteKey(refusal: unknown, action: TurnstileAction): string | null {
  const answer = errorAnswer(refusal);
  if (answer?.status !== 403) return null;
  const { code, action: demanded, site_key: siteKey } = answer.body;
  if (code !== 'turnstile_required' || demanded !== action || typeof siteKey !== 'string') {
    return null;
  }
  return SITE_KEY.test(siteKey) ? siteKey : null;
}

export function requestTurnstile(request: Omit<TurnstileRequest, 'requestId'>): Promise<string> {
  if (!hostAvailable || settle) return Promise.reject(new TurnstileVerificationError());
  return new Promise((resolve, reject) => {
    const timer = setTimeout(finishTurnstile, CHALLENGE_TIMEOUT_MS);
    settle = (token) => {
      clearTimeout(timer);
      settle = null;
      useTurnstile.setState({ pending: null });
      if (token) resolve(token);
      else reject(new TurnstileVerificationError());
    };
    challengeCount += 1;
    const requestId = `${Date.now()}-${challengeCount}`;
    useTurnstile.setState({ pending: { ...request, requestId } });
  });
}

/** Ends the open challenge: with its token, or without one as cancelled. */
export function finishTurnstile(token?: string): void {
  settle?.(token);
}

/** The host tells that it is mounted, or gone with whatever it was showing. */
export function setTurnstileAvailable(available: boolean): void {
  hostAvailable = available;
  if (!available) finishTurnstile();
}
