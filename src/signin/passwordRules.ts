const MIN_PASSWORD_CHARACTERS = 10;

/** Long enough, with a letter and a digit of any script; the server asks for the same. */
export function meetsPasswordRules(password: string): boolean {
  return (
    [...password].length >= MIN_PASSWORD_CHARACTERS &&
    /\p{L}/u.test(password) &&
    /\p{Nd}/u.test(password)
  );
}
