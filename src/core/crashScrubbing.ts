import type { CrashBreadcrumb, CrashEvent } from '@/device/crashClient';

const FILTERED = '[Filtered]';
const MAX_DEPTH = 6;

const SENSITIVE_NAMES =
  'pass|secret|recovery|token|authorization|cookie|otp|email|phone|mobile|card|iban|account';
const SENSITIVE_KEY = new RegExp(`${SENSITIVE_NAMES}|^pin$`, 'i');

// Whatever stands before a name, an address or a token is bounded: otherwise a long text without
// blanks would take seconds.

/** A sensitive key with its value, as JSON text has them, also where that is quoted once more. */
const SENSITIVE_JSON = new RegExp(
  [
    String.raw`((?<!\\)(\\*)"(?:[^"\\]{0,64}(?:${SENSITIVE_NAMES})[^"\\]{0,64}|pin)\2"\s*:\s*)`,
    String.raw`(?!null\b)(?:\2".*?(?:(?<!\\)\2"|$)|\{[^}]*\}?|\[[^\]]*\]?|[^\s,}\]]+)`,
  ].join(''),
  'gis',
);

const PRIVATE_TEXTS = [
  /Bearer\s+[\w.~+/=-]+/gi,
  // A token in three parts, as the server hands them out.
  /eyJ[\w-]{8,256}\.[\w-]{8,}\.[\w-]*/g,
  // What opens something for whoever has the address.
  /(?<=(?:^|[?&])(?:code|password|secret|signature|ticket|token)=)[^&#\s]+/gi,
  // Mail addresses, also as they stand in a link.
  /[\w.%+-]{1,64}(@|%40)[a-z\d-]+(\.[a-z\d-]+)*\.[a-z]{2,}/gi,
  // Iraqi mobile numbers, with the country's code and without.
  /(\+|00)964[ -]?7\d{2}[ -]?\d{3}[ -]?\d{4}/g,
  /(?<!\d)07\d{2}[ -]?\d{3}[ -]?\d{4}(?!\d)/g,
  // Card numbers.
  /(?<!\d)(\d[ -]?){12,18}\d(?!\d)/g,
  /(?<!\d)\d{10,}(?!\d)/g,
];

const SECRET_HEADERS = /^(authorization|x-refresh-token|x-turnstile-token)$/i;

export function scrubSensitiveText(text: string): string {
  return PRIVATE_TEXTS.reduce(
    (clean, pattern) => clean.replace(pattern, FILTERED),
    text.replace(SENSITIVE_JSON, `$1"${FILTERED}"`),
  );
}

/** Cleans every level; what lies deeper than the walk goes is left out as a whole. */
export function scrubSensitiveValue(value: unknown, depth = 0): unknown {
  if (value === null || value === undefined) return value;
  if (depth > MAX_DEPTH) return FILTERED;
  if (typeof value === 'string') return scrubSensitiveText(value);
  if (Array.isArray(value)) return value.map((item) => scrubSensitiveValue(item, depth + 1));
  return typeof value === 'object' ? scrubRecord(value, depth) : value;
}

function scrubRecord<T extends object>(record: T, depth = 0): T {
  const clean = Object.entries(record).map(([key, value]) => [
    key,
    SENSITIVE_KEY.test(key) && value !== null && value !== undefined
      ? FILTERED
      : scrubSensitiveValue(value, depth + 1),
  ]);
  return Object.fromEntries(clean) as T;
}

/** Takes everything personal or secret out of a report before it leaves the device. */
export function scrubCrashEvent(event: CrashEvent): CrashEvent {
  const clean: CrashEvent = { ...event };
  if (event.message) clean.message = scrubSensitiveText(event.message);
  if (event.transaction) clean.transaction = scrubSensitiveText(event.transaction);
  if (event.extra) clean.extra = scrubRecord(event.extra);
  if (event.contexts) clean.contexts = scrubContexts(event.contexts);
  if (event.request) {
    const { cookies: _cookies, data, url, ...request } = event.request;
    clean.request = scrubRecord(request);
    if (url !== undefined) clean.request.url = scrubSensitiveText(url);
    if (data) clean.request.data = FILTERED;
  }
  if (event.exception?.values) {
    const values = event.exception.values.map((exception) =>
      exception.value ? { ...exception, value: scrubSensitiveText(exception.value) } : exception,
    );
    clean.exception = { ...event.exception, values };
  }
  clean.breadcrumbs = event.breadcrumbs?.map((breadcrumb) => ({
    ...breadcrumb,
    message: breadcrumb.message && scrubSensitiveText(breadcrumb.message),
    data: breadcrumb.data && scrubRecord(breadcrumb.data),
  }));
  clean.spans = event.spans?.map((span) => ({
    ...span,
    description: span.description && scrubSensitiveText(span.description),
    data: span.data && scrubRecord(span.data),
  }));
  return clean;
}

/** The ids that tie a report to its trace are random; cutting digits out of them would untie it. */
function scrubContexts(contexts: NonNullable<CrashEvent['contexts']>): CrashEvent['contexts'] {
  const clean = scrubRecord(contexts);
  if (contexts.trace && clean.trace) {
    const { trace_id, span_id, parent_span_id } = contexts.trace;
    Object.assign(clean.trace, { trace_id, span_id, parent_span_id });
  }
  return clean;
}

/** Which installed app the over-the-air code ran in. */
export function tagNativeBuild(event: CrashEvent): CrashEvent {
  const build = event.contexts?.app?.app_build;
  if (typeof build !== 'number' && (typeof build !== 'string' || !build)) return event;
  return { ...event, tags: { ...event.tags, native_build: String(build) } };
}

/** The whole way of a report or a performance trace before it is sent. */
export function beforeCrashSend(event: CrashEvent): CrashEvent {
  const tagged = tagNativeBuild(event);
  const { email: _email, ip_address: _address, ...user } = tagged.user ?? {};
  return scrubCrashEvent({
    ...tagged,
    ...(tagged.user && { user }),
    breadcrumbs: tagged.breadcrumbs?.map(withoutSecretHeaders),
  });
}

function withoutSecretHeaders(breadcrumb: CrashBreadcrumb): CrashBreadcrumb {
  const headers = breadcrumb.data?.headers;
  if (typeof headers !== 'object' || headers === null) return breadcrumb;
  const kept = Object.entries(headers).filter(([name]) => !SECRET_HEADERS.test(name));
  return { ...breadcrumb, data: { ...breadcrumb.data, headers: Object.fromEntries(kept) } };
}
