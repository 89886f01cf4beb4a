/** How fields that hold money are named in all records; references and phone numbers never so. */
const AMOUNT =
  /(^|_)(amount|price|iqd|balance|fees?|earned|spent|refunded|receives|escrow|payout|paid|total)$|^(budget|typical|pending_escrow|total)_/;
const NUMBER = /^-?\d+(\.\d+)?$/;
const TIME_WITHOUT_ZONE = /^\d{4}-\d\d-\d\dT\d\d:\d\d(:\d\d(\.\d+)?)?$/;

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
 * texts, "50000.00", are numbers; times without a zone are the server's, not the phone's.
 */
export function tidyAnswer(answer: unknown): void {
  if (typeof answer !== 'object' || answer === null) return;
  const record = answer as Record<string, unknown>;
  for (const key in record) {
    const value = record[key];
    if (typeof value === 'object') tidyAnswer(value);
    else if (typeof value !== 'string' || !startsWithDigit(value)) continue;
    else if (TIME_WITHOUT_ZONE.test(value)) record[key] = `${value}Z`;
    else if (isAmount(key) && NUMBER.test(value)) record[key] = Number(value);
  }
}

/** Spares nearly all texts the rest. */
function startsWithDigit(text: string): boolean {
  const first = text.charCodeAt(text.startsWith('-') ? 1 : 0);
  return first >= 48 && first <= 57;
}
