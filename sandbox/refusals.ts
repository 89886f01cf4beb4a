/** What a refusal adds to `detail`: more keys of the body, and headers such as `x-auth-error`. */
export interface RefusalExtras {
  body?: Record<string, unknown>;
  headers?: Record<string, string>;
}

/** One entry of a validation list, as the real server sends it. */
export interface FieldFault {
  loc: (string | number)[];
  msg: string;
  msg_ar: string;
  ctx?: Record<string, unknown>;
}

/** An answer that is no success. Thrown anywhere below a route; the server turns it into the error body. */
export class Refusal extends Error {
  readonly detail: string | FieldFault[];

  constructor(
    readonly status: number,
    detail: string | FieldFault[],
    readonly extras: RefusalExtras = {},
  ) {
    super(typeof detail === 'string' ? detail : 'validation');
    this.detail =
      typeof detail === 'string'
        ? detail
        : detail.map((fault) => ({ ...fault, msg_ar: withArabicDigits(fault.msg_ar) }));
  }
}

/** Arabic sentences count in Arabic digits; names that somebody gave stay as they are. */
function withArabicDigits(text: string): string {
  return text.replace(/«[^»]*»|\d/g, (part) =>
    part.length === 1 ? String.fromCharCode(part.charCodeAt(0) + ZERO_AR - ZERO) : part,
  );
}
const ZERO = '0'.charCodeAt(0);
const ZERO_AR = '٠'.charCodeAt(0);

/** `throw refuse(409, 'عربي', 'English', { body: { code: 'x' }, headers: { 'x-auth-error': 'y' } })` */
export function refuse(status: number, ar: string, en: string, extras?: RefusalExtras): Refusal {
  return new Refusal(status, `${withArabicDigits(ar)} / ${en}`, extras);
}

/** A refusal that belongs to one field of the body. */
export function refuseField(field: string, ar: string, en: string): Refusal {
  return new Refusal(422, [{ loc: ['body', field], msg: en, msg_ar: ar }]);
}

export const notFound = () => refuse(404, 'غير موجود', 'Not found');
export const notAllowed = () =>
  refuse(403, 'ليست لديك صلاحية لهذا الإجراء', 'You are not allowed to do this');
