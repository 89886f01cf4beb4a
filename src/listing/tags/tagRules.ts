export const MAX_TAGS = 5;
/** In UTF-16 code units. */
const MAX_TAG_CHARS = 40;

const trimmed = (texts: readonly string[]) => texts.map((text) => text.trim()).filter(Boolean);

// ---- The form's one text, and its fields ----

/** One field a tag, and at least one field. */
export function tagTexts(raw: string): string[] {
  const tags = trimmed(raw.split(/[,،]/)).slice(0, MAX_TAGS);
  return tags.length > 0 ? tags : [''];
}

export const joinTags = (texts: readonly string[]): string => trimmed(texts).join(', ');

/**
 * The fields after something was typed or pasted into one of them: several tags at once spread over
 * as many fields as there is room for. Those that stand there already stay.
 */
export function spreadTags(texts: readonly string[], place: number, typed: string): string[] {
  const cleaned = typed.replace(/(?<=[\u0600-\u06FF])\.(?=[\u0600-\u06FF])/g, ' ');
  const pieces = cleaned.split(/[,،\n]/);
  if (pieces.length === 1) {
    return texts.map((text, at) =>
      at === place ? cleaned.trimStart().slice(0, MAX_TAG_CHARS) : text,
    );
  }
  const tags = trimmed(pieces.map((piece) => piece.trim().slice(0, MAX_TAG_CHARS)));
  // After a comma at the end the next word goes into a field of its own.
  if (/[,،] *$/.test(typed)) tags.push('');
  const before = texts.slice(0, place);
  const after = texts.slice(place + 1).filter((text) => text.trim());
  const spread = [...before, ...tags.slice(0, MAX_TAGS - before.length - after.length), ...after];
  return spread.length > 0 ? spread : [''];
}

// ---- What the server gets ----

export function parseTags(raw: string): string[] {
  return trimmed(raw.toLowerCase().split(/[,،]/)).slice(0, MAX_TAGS);
}
