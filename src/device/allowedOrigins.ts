const ORIGIN = /^[a-z][a-z0-9+.-]*:\/\/[^/?#]*/i;

/** Whether an address may load; entries without an origin, such as "about:blank", match as a whole. */
export function originAllowed(url: string, allowed: readonly string[] | undefined): boolean {
  if (!allowed) return true;
  const origin = (ORIGIN.exec(url)?.[0] ?? url).toLowerCase();
  return allowed.some((entry) => entry.toLowerCase() === origin);
}
