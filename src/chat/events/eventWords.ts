import { bidiIsolate, isAr, readsAgainstUi } from '@/core/words';
import { formatCount, formatIqd } from '@/ui/money';

/** What an event says, as the server sent it: values may be missing or of another kind. */
export type EventParams = Record<string, unknown> | null | undefined;

export type EventAction = { label: string; orderId: string; buyerId: string };

/** An event as a line of the chat. */
export type RenderedEvent = {
  /** Begins with the event's emoji. */
  headline: string;
  /** May hold line breaks. */
  detail?: string;
  /** For the buyer alone. */
  action?: EventAction;
};

export function paramStr(params: EventParams, key: string): string {
  return String(params?.[key] ?? '').trim();
}

export function paramNum(params: EventParams, key: string): number | null {
  const value = params?.[key];
  const isNumeric = typeof value === 'number' || (typeof value === 'string' && value.trim() !== '');
  const number = isNumeric ? Number(value) : Number.NaN;
  return Number.isFinite(number) ? number : null;
}

/** Reads and words an event's values in one language. */
export function eventWords(params: EventParams, ar: boolean = isAr) {
  const raw = (key: string) => paramStr(params, key);
  const num = (key: string) => paramNum(params, key) ?? 0;
  return {
    ar,
    params,
    say: (arabic: string, english: string) => (ar ? arabic : english),
    /** For codes; people's words go through `text`. */
    raw,
    /** Somebody's words, in a sentence that may be in the other language. */
    text(key: string): string {
      const words = raw(key);
      return readsAgainstUi(words, ar) ? bidiIsolate(words) : words;
    },
    num,
    iqd: (key: string) => formatIqd(num(key), ar),
  };
}

export type EventWords = ReturnType<typeof eventWords>;

/** A line without values of its own. */
export const plain =
  (arabic: string, english: string) =>
  ({ say }: EventWords): string =>
    say(arabic, english);

/** The parts that say something, or nothing at all. */
export function joined(
  parts: readonly (string | false | null | undefined)[],
  between: string,
): string | undefined {
  return parts.filter(Boolean).join(between) || undefined;
}

export function fileCount(count: number, ar: boolean): string {
  if (!ar) return `${count} ${count === 1 ? 'file' : 'files'}`;
  if (count === 1) return 'ملف واحد';
  if (count === 2) return 'ملفان';
  return `${formatCount(count, true)} ${count > 10 ? 'ملف' : 'ملفات'}`;
}
