/** Counted as the text field counts them, in UTF-16 units. */
export const COMPOSER_MAX_CHARS = 5000;
export const COMPOSER_COUNTER_AFTER_CHARS = 4500;

/** The text of a composer into which a saved reply is put. */
export function withQuickReply(text: string, reply: string): string {
  const before = text.trimEnd();
  return before ? `${before} ${reply}` : reply;
}
