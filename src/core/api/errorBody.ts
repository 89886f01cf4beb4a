import { isAxiosError } from 'axios';

/** One rejected value, as the server lists it. */
export type ValidationEntry = {
  /** Where the value sits; the last part names the field, except words such as "body". */
  loc?: (string | number)[];
  msg?: string;
  msg_ar?: string;
  /** `ar`: the message is final and takes no field label. */
  ctx?: { min_length?: number; max_length?: number; ar?: unknown };
};

/** The body of an answer that is no success. */
export type ApiErrorBody = {
  /** For the person, often in both languages; or the list of rejected values. */
  detail?: string | ValidationEntry[];
  code?: string;
  /** With "turnstile_required". */
  action?: string;
  site_key?: string;
  /** With "unpaid_order_exists". */
  order_id?: string;
  public_ref?: string;
  amount_iqd?: number;
  provider?: string;
  /** With "payment_page_open" and "zain_cash_page_open". */
  retry_at?: string;
  /** With "suspended". */
  suspended_until?: string;
  /** "hire_price_changed" may stand here. */
  details?: { code?: string };
};

/** A failure that brings its own words for the person. */
export class WordedFailure extends Error {}

export type ErrorAnswer = {
  status: number;
  /** Names in lower case. */
  headers: Record<string, string | undefined>;
  body: ApiErrorBody;
};

/** The server's answer behind a failed call; null when none came or the failure is of another kind. */
export function errorAnswer(failure: unknown): ErrorAnswer | null {
  if (!isAxiosError(failure) || !failure.response) return null;
  const { status, headers, data } = failure.response;
  return {
    status,
    headers: headers as ErrorAnswer['headers'],
    body: typeof data === 'object' && data !== null ? data : {},
  };
}

/** What a gateway refuses by itself, and with good reason: too much at once, or too often. */
const GATEWAYS_OWN = [413, 429];

/** A refusal that is a page of text: somebody on the way has spoken, such as a firewall, not the server. */
export function isForeignPage(failure: unknown): boolean {
  const { status = 0, data } = (isAxiosError(failure) && failure.response) || {};
  const isRefused = status >= 400 && status < 500 && !GATEWAYS_OWN.includes(status);
  return isRefused && typeof data === 'string' && data !== '';
}

/** The server answered that it won't. After any other failure it may have done its work. */
export function isRefusal(failure: unknown): boolean {
  const status = errorAnswer(failure)?.status;
  return status !== undefined && status < 500;
}

/** For a removal: what is gone already was removed by an earlier try, or from another phone. */
export function unlessGone(failure: unknown): void {
  if (errorAnswer(failure)?.status !== 404) throw failure;
}

/** No answer came, or things stand otherwise by now: perhaps because an earlier try got through. */
export function mayBeDone(failure: unknown): boolean {
  return !isRefusal(failure) || errorAnswer(failure)?.status === 409;
}
