/** How fields that hold money are named in all records; references and phone numbers never so. */
const AMOUNT =
  /(^|_)(amount|price|iqd|balance|fees?|earned|spent|refunded|receives|escrow|payout|paid|total)$|^(budget|typical|pending_escrow|total)_/;
const NUMBER = /^-?\d+(\.\d+)?$/;
const known = new Map<string, boolean>();

function isAmount(key: string): boolean {
  const told = known.get(key);
  if (told !== undefined) return told;
  const is = AMOUNT.test(key);
  known.set(key, is);
  return is;
}

/** Some amounts come as texts, "50000.00". Sums and comparisons need numbers: made once, on arrival. */
export function readAmounts(answer: unknown): void {
  if (typeof answer !== 'object' || answer === null) return;
  const record = answer as Record<string, unknown>;
  for (const key in record) {
    const value = record[key];
    if (typeof value === 'object') readAmounts(value);
    else if (typeof value === 'string' && isAmount(key) && NUMBER.test(value)) {
      record[key] = Number(value);
    }
  }
}
