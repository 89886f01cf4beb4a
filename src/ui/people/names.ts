interface NamedPerson {
  display_name?: string | null;
  first_name?: string | null;
  last_name?: string | null;
  username?: string | null;
}

const LETTER = /\p{L}/u;
const WEB_LINK = /\bhttps?:\/\//i;
const LEADING_ARTICLE = /^(?:ال|[ae]l[\s_-]+)/i;

/** Addresses, links and texts without a single letter are no names. */
export function looksLikeName(value: string | null | undefined): value is string {
  return !!value && !value.includes('@') && !WEB_LINK.test(value) && LETTER.test(value);
}

/** The name under which the app shows a person; never empty. */
export function safeDisplayName(person: NamedPerson | null | undefined): string {
  const { display_name: display, first_name: first, last_name: last, username } = person ?? {};
  if (looksLikeName(display)) return display.trim();
  if (looksLikeName(first)) {
    return looksLikeName(last) ? `${first.trim()} ${last.trim()}` : first.trim();
  }
  return username || 'user';
}

/** "عبد" alone means a slave, "أبو" and "أم" a parent of nobody, "ذو" the owner of nothing. */
const HALF_NAME = /^(?:عبد|[أا]بو|[أا]م|ذو|abd([aeu]l)?|ab[ou]u?|[ou]mm?)$/i;
const OTHER_HALF = /^(?:الله|الدين)$/;
const NEXT_WORD = /^(?:[ae]l\s+)?\S*/i;

/** What a greeting calls somebody: the first name, and what follows it where that is its other half. */
export function calledBy(first: string, rest: string): string {
  const [next = ''] = NEXT_WORD.exec(rest.trim()) ?? [];
  return HALF_NAME.test(first) || OTHER_HALF.test(next) ? `${first} ${next}`.trim() : first;
}

/** First and last name, as far as there are any. */
export function wholeName({ first_name, last_name }: NamedPerson): string {
  return [first_name, last_name].filter(Boolean).join(' ').trim();
}

/** What others will see of a name that is being edited; empty while nothing is typed. */
export function previewPublicName(
  first: string,
  last: string,
  display: string,
  showFullLastName: boolean,
): string {
  const shownLast = showFullLastName ? last.trim() : lastNameInitial(last.trim());
  return display.trim() || `${first.trim()} ${shownLast}`.trim();
}

export function lastNameInitial(last: string): string {
  const bare = last.replace(LEADING_ARTICLE, '').trim();
  const letter = (bare.length >= 2 ? bare : last).match(LETTER)?.[0];
  return letter ? `${letter.toUpperCase()}.` : '';
}
