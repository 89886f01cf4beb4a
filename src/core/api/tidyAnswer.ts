import { plainFileName } from '../fileNames';

/** How fields that hold money are named in all records; references and phone numbers never so. */
const AMOUNT =
  /(^|_)(amount|price|iqd|balance|fees?|earned|spent|refunded|receives|escrow|payout|paid|total)$|^(budget|typical|pending_escrow|total)_(?!id$)/;
const NUMBER = /^-?\d+(\.\d+)?$/;
/** How fields are named that hold what people write, which may look like a time, too. */
const WORDS =
  /(^|_)(content|text|title|name|query|answer|message|body|description|note|comment|reason)(_(ar|en))?$/;
const TIME_WITHOUT_ZONE = /^\d{4}-\d\d-\d\dT\d\d:\d\d(:\d\d(\.\d+)?)?$/;
/** The standard's own mark for "UTC, though nobody has said so". */
const UNSAID_ZONE = '-00:00';
const TIDIED_TIME = /^(\d{4}-\d\d-\d\dT[\d:.]+)-00:00$/;

/** Lists that are there in every record: written as null, they are empty. */
const LISTS = new Set(
  (
    'addons attachments categories changes clarifications contracts conversations ' +
    'evidence_files faq features files formats images jobs messages milestones needing_edits ' +
    'notifications options packages payment_accounts proposals requirement_questions ' +
    'respondent_evidence_files reviews screening_answers skills skills_required subcategories ' +
    'tags tools transactions unpaid_orders users'
  ).split(' '),
);

const known = new Map<string, boolean>();

function isAmount(key: string): boolean {
  let is = known.get(key);
  if (is === undefined) {
    is = AMOUNT.test(key);
    known.set(key, is);
  }
  return is;
}

/**
 * What servers write in more than one way becomes one, here and nowhere else: amounts that come as
 * texts, "50000.00", are numbers; times without a zone are the server's, not the phone's; a list that
 * is null is empty, and so is one whose only row is null, as databases join what isn't there. Names
 * of files lose the marks that let one kind pass for another.
 */
export function tidyAnswer(answer: unknown): void {
  if (typeof answer !== 'object' || answer === null) return;
  if (Array.isArray(answer) && answer.includes(null)) {
    answer.splice(0, answer.length, ...answer.filter((one) => one !== null));
  }
  const record = answer as Record<string, unknown>;
  for (const key in record) {
    const value = record[key];
    if (value === null && LISTS.has(key)) record[key] = [];
    else if (typeof value === 'object') tidyAnswer(value);
    else if (typeof value !== 'string') continue;
    else if (key === 'filename') record[key] = plainFileName(value);
    else if (!startsWithDigit(value)) continue;
    else if (TIME_WITHOUT_ZONE.test(value) && !WORDS.test(key)) record[key] = value + UNSAID_ZONE;
    else if (isAmount(key) && NUMBER.test(value)) record[key] = Number(value);
  }
}

/** The same for lists that a server leaves out while they are empty. */
export function withLists<T extends object>(record: T, ...lists: (keyof T)[]): T {
  const whole = { ...record };
  for (const name of lists) whole[name] ??= [] as never;
  return whole;
}

/** The same for an answer that is on its way. */
export async function withListsOf<T extends object>(
  answer: Promise<T>,
  ...lists: (keyof T)[]
): Promise<T> {
  return withLists(await answer, ...lists);
}

/** What is sent, with its times exactly as the server wrote them: it may compare them. */
export function asWritten<Sent>(sent: Sent): Sent {
  if (sent?.constructor !== Object) return sent;
  const fields = Object.entries(sent).map(([name, value]) => [
    name,
    typeof value === 'string' ? value.replace(TIDIED_TIME, '$1') : value,
  ]);
  return Object.fromEntries(fields) as Sent;
}

/** Spares nearly all texts the rest. */
function startsWithDigit(text: string): boolean {
  const first = text.charCodeAt(text.startsWith('-') ? 1 : 0);
  return first >= 48 && first <= 57;
}
