import { toAsciiDigits } from './words';

export const USERNAME_MIN = 3;
export const USERNAME_MAX = 50;

/** Latin and Arabic letters, without the marks that are written above or below them. */
const ALLOWED =
  /^[A-Za-z0-9_\-\u0620-\u063F\u0641-\u064A\u066E\u066F\u0671-\u06D3\u06D5\u06EE\u06EF\u06FA-\u06FC\u06FF\u0750-\u077F]$/;

const folded = (typed: string) => [...toAsciiDigits(typed.trim()).replace(/\s+/g, '_')];

/** The name as it would be saved. A blank at either end is no part of it: it changes only once. */
export function sanitizeUsername(typed: string): string {
  return folded(typed)
    .filter((character) => ALLOWED.test(character))
    .slice(0, USERNAME_MAX)
    .join('');
}

export function looksLikeEmail(typed: string): boolean {
  return /[@\uFF20]/.test(typed);
}

/** How a typed name will be saved, where that is not as typed. */
export function usernamePreview(typed: string): string | null {
  if (!typed || looksLikeEmail(typed)) return null;
  const name = sanitizeUsername(typed);
  return name && name !== typed ? name : null;
}

export function usernameProblem(typed: string): 'chars' | 'too_short' | 'too_long' | null {
  const characters = folded(typed);
  if (!characters.every((character) => ALLOWED.test(character))) return 'chars';
  if (characters.length < USERNAME_MIN) return 'too_short';
  return characters.length > USERNAME_MAX ? 'too_long' : null;
}
