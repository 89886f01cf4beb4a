/**
 * Reads a request's input by a shape, and refuses what does not fit with the real server's validation list.
 *
 *   const { title, price } = read(request.body, { title: text({ min: 3 }), price: optional(amount()) });
 *   const { page, q } = read(request.query, { page: pageNumber(), q: optional(text()) }, 'query');
 */
import { type FieldFault, Refusal } from './refusals';

/**
 * Decides how strict the fields are: query values arrive as strings and may be converted, while a
 * body has to carry the right JSON types. It also becomes the first part of each fault's `loc`.
 */
type Where = 'body' | 'query';

/**
 * A fault as a field sees it, without the key it stands under; `read` adds that.
 */
interface Fault {
  msg: string;
  msg_ar: string;
  ctx?: Record<string, unknown>;
  /** Where inside the value, for lists. */
  at?: (string | number)[];
}

/**
 * A field reports what is wrong instead of throwing, so that `read` can gather the faults of a
 * whole request. Without `missing`, the key is required.
 */
export interface Field<T> {
  read(value: unknown, where: Where): { value: T } | { faults: Fault[] };
  /** The key may be missing. */
  missing?: { value: T };
}

type Shape = Record<string, Field<unknown>>;
/**
 * Works out the result type from the shape, so `{ title: text() }` gives `{ title: string }` with
 * no type written twice.
 */
type Values<S extends Shape> = { [K in keyof S]: S[K] extends Field<infer T> ? T : never };

/**
 * `ctx` is left out altogether when there is none, rather than sent as undefined.
 */
const fault = (msg_ar: string, msg: string, ctx?: Record<string, unknown>) => ({
  faults: [{ msg, msg_ar, ...(ctx && { ctx }) }],
});

/**
 * Goes through the keys of the shape, not those of the input, so unknown keys are ignored and do
 * not reach the result. All faults are collected and thrown together; values come back only when
 * there are none.
 */
export function read<S extends Shape>(input: unknown, shape: S, where: Where = 'body'): Values<S> {
  // A missing body counts as an empty object, so the answer names each required field instead of
  // complaining about the form.
  const given = input ?? {};
  if (typeof given !== 'object' || Array.isArray(given)) {
    throw new Refusal(422, [
      { loc: [where], msg: 'Input should be an object', msg_ar: 'صيغة الطلب غير صحيحة.' },
    ]);
  }
  const values: Record<string, unknown> = {};
  const faults: FieldFault[] = [];
  for (const [key, field] of Object.entries(shape)) {
    const raw = (given as Record<string, unknown>)[key];
    // Null does not count as missing: it goes on to the field, and most kinds refuse it unless
    // wrapped in `nullable`.
    if (raw === undefined) {
      if (field.missing) values[key] = field.missing.value;
      else faults.push({ loc: [where, key], msg: 'Field required', msg_ar: 'هذا الحقل مطلوب.' });
      continue;
    }
    const result = field.read(raw, where);
    if ('value' in result) values[key] = result.value;
    else
      for (const { at = [], ...rest } of result.faults)
        faults.push({ loc: [where, key, ...at], ...rest });
  }
  if (faults.length > 0) throw new Refusal(422, faults);
  return values as Values<S>;
}

/** "20 letters", as it stands after "than". */
function lettersAr(count: number): string {
  // Arabic has a dual that stands without its number. Otherwise the last two digits choose the
  // form: 5 and 105 take the plural, 20 the accusative singular, and 100, whose remainder is 0,
  // the plain singular.
  if (count === 2) return 'حرفين';
  const last = count % 100;
  return `${count} ${last >= 3 && last <= 10 ? 'أحرف' : last >= 11 ? 'حرفاً' : 'حرف'}`;
}

export function text({ min = 0, max = 20_000 } = {}): Field<string> {
  return {
    read(value) {
      if (typeof value !== 'string')
        return fault('يجب أن تكون القيمة نصاً.', 'Input should be a valid string');
      // Spreading counts code points, so an emoji of two UTF-16 units counts once. Outer spaces do
      // not help to reach the minimum.
      const length = [...value.trim()].length;
      if (length < min)
        return fault(
          min === 1 ? 'هذا الحقل مطلوب.' : `يجب ألا يقل النص عن ${lettersAr(min)}.`,
          `String should have at least ${min} characters`,
          { min_length: min },
        );
      if (length > max)
        return fault(
          `يجب ألا يزيد النص عن ${lettersAr(max)}.`,
          `String should have at most ${max} characters`,
          { max_length: max },
        );
      // The text goes back as it was sent, outer spaces included; whoever stores it trims it.
      return { value };
    },
  };
}

export function email(): Field<string> {
  return {
    read(value) {
      // A rough test of form: something, one @, and a domain with a dot in it. Whether the mailbox
      // exists is not asked.
      if (typeof value !== 'string' || !/^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(value.trim()))
        return fault(
          'يرجى إدخال بريد إلكتروني صحيح.',
          'value is not a valid email address: please enter a valid email',
        );
      return { value: value.trim().toLowerCase() };
    },
  };
}

function numeric(
  test: (value: number) => boolean,
  ar: string,
  en: string,
  min: number,
  max: number,
): Field<number> {
  return {
    read(value, where) {
      // In a query '12' becomes 12. Blank text stays a string, because `Number('')` would turn it
      // into 0; it is then refused as no number. In a body '12' is refused as well.
      const number =
        where === 'query' && typeof value === 'string' && value.trim() ? Number(value) : value;
      // Stands before the range checks, since NaN is neither below the minimum nor above the
      // maximum and would slip through both.
      if (typeof number !== 'number' || !test(number)) return fault(ar, en);
      if (number < min)
        return fault(
          `يجب ألا تقل القيمة عن ${min}.`,
          `Input should be greater than or equal to ${min}`,
          { ge: min },
        );
      if (number > max)
        return fault(
          `يجب ألا تزيد القيمة عن ${max}.`,
          `Input should be less than or equal to ${max}`,
          { le: max },
        );
      return { value: number };
    },
  };
}

/** A whole number. */
export const whole = ({ min = 0, max = Number.MAX_SAFE_INTEGER } = {}) =>
  numeric(
    Number.isSafeInteger,
    'يجب أن تكون القيمة رقماً صحيحاً.',
    'Input should be a valid integer',
    min,
    max,
  );

/** Money, in whole dinars above zero. */
export const amount = ({ min = 1, max = 1_000_000_000 } = {}) => whole({ min, max });

/**
 * `Number.isFinite` admits fractions but refuses NaN and Infinity, which a query can produce.
 */
export const decimal = ({ min = 0, max = Number.MAX_SAFE_INTEGER } = {}) =>
  numeric(Number.isFinite, 'يجب أن تكون القيمة رقماً.', 'Input should be a valid number', min, max);

export function flag(): Field<boolean> {
  return {
    read(value, where) {
      // A query may say true, false, 1 or 0; other text finds no boolean in the table and is
      // refused. In a body the number 1 is not a flag.
      const known =
        where === 'query' ? { true: true, false: false, 1: true, 0: false }[String(value)] : value;
      return typeof known === 'boolean'
        ? { value: known }
        : fault('يجب أن تكون القيمة نعم أو لا.', 'Input should be a valid boolean');
    },
  };
}

/**
 * The `const` type parameter keeps the literal options, so the value is typed as one of them and
 * not as a plain string.
 */
export function oneOf<const T extends string>(...allowed: T[]): Field<T> {
  return {
    read: (value) =>
      allowed.includes(value as T)
        ? { value: value as T }
        : fault(
            'القيمة ليست من الخيارات المتاحة.',
            `Input should be ${allowed.map((one) => `'${one}'`).join(' or ')}`,
          ),
  };
}

/** In a query a list is a repeated key; a single value is a list of one. */
export function listOf<T>(item: Field<T>, { min = 0, max = 200 } = {}): Field<T[]> {
  return {
    read(value, where) {
      const items = where === 'query' && !Array.isArray(value) ? [value] : value;
      if (!Array.isArray(items))
        return fault('يجب أن تكون القيمة قائمة.', 'Input should be a valid list');
      if (items.length < min)
        return fault(
          `أضف ${min} على الأقل.`,
          `List should have at least ${min} items after validation`,
        );
      if (items.length > max)
        return fault(
          `الحد الأعلى هو ${max}.`,
          `List should have at most ${max} items after validation`,
        );
      // Entries are all read even after a fault, and each fault is given its index. A missing
      // `url` in the second file of a list `files` ends up as `loc` ['body', 'files', 1, 'url'].
      const values: T[] = [];
      const faults: Fault[] = [];
      items.forEach((entry, index) => {
        const result = item.read(entry, where);
        if ('value' in result) values.push(result.value);
        else
          for (const one of result.faults) faults.push({ ...one, at: [index, ...(one.at ?? [])] });
      });
      return faults.length > 0 ? { faults } : { value: values };
    },
  };
}

/** An object with any keys. */
export function record<T = unknown>(item?: Field<T>): Field<Record<string, T>> {
  return {
    read(value, where) {
      if (typeof value !== 'object' || value === null || Array.isArray(value))
        return fault('يجب أن تكون القيمة كائناً.', 'Input should be a valid dictionary');
      // Without `item` every entry passes. With it the entries are checked, but the object is
      // handed on as it came, not rebuilt from what the item's reader returned.
      const faults = Object.entries(value).flatMap(([key, entry]) => {
        const result = item?.read(entry, where);
        return result && 'faults' in result
          ? result.faults.map((one) => ({ ...one, at: [key, ...(one.at ?? [])] }))
          : [];
      });
      return faults.length > 0 ? { faults } : { value: value as Record<string, T> };
    },
  };
}

/** An object inside the body. */
export function group<S extends Shape>(shape: S): Field<Values<S>> {
  // Runs `read` on the inner object and turns its refusal back into faults, so that mistakes at
  // all depths arrive in one list.
  return {
    read(value) {
      try {
        return { value: read(value, shape) };
      } catch (error) {
        // A refusal with plain text has no list of faults to pass on, and other errors are not
        // about the input.
        if (!(error instanceof Refusal) || typeof error.detail === 'string') throw error;
        // The inner `read` puts its own 'body' first. It is cut off here because the outer `read`
        // adds 'body' and the key of the group.
        return { faults: error.detail.map(({ loc, ...rest }) => ({ ...rest, at: loc.slice(1) })) };
      }
    },
  };
}

/** The key may be missing; then it is undefined. */
export const optional = <T>(field: Field<T>): Field<T | undefined> => ({
  ...field,
  missing: { value: undefined },
});

/** Null is a value, and so is a missing key. */
export const nullable = <T>(field: Field<T>): Field<T | null> => ({
  // Null is caught before the field sees it; other values are checked as usual. With `optional`,
  // by contrast, an explicit null still goes to the field.
  read: (value, where) => (value === null ? { value: null } : field.read(value, where)),
  missing: { value: null },
});

/**
 * The default stands in for a missing key without being checked, so it has to fit the field by
 * itself.
 */
export const withDefault = <T>(field: Field<T>, value: T): Field<T> => ({
  ...field,
  missing: { value },
});

export const pageNumber = () => withDefault(whole({ min: 1 }), 1);
export const pageSize = (usual: number, max = 100) => withDefault(whole({ min: 1, max }), usual);

/** One page of a list, with what every paged answer says beside its rows. */
export function pageOf<T>(rows: T[], page: number, size: number) {
  // Pages count from 1. Of 45 rows at 20 a page, page 3 is `slice(40, 60)` with 5 rows, and
  // `total_pages` is 3. A page past the end is empty, and an empty list still has one page.
  return {
    rows: rows.slice((page - 1) * size, page * size),
    page,
    total: rows.length,
    total_pages: Math.max(1, Math.ceil(rows.length / size)),
  };
}
