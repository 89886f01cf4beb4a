const ORIGIN = /^[a-z][a-z0-9+.-]*:\/\/[^/?#]*/i;

/** Scheme, host and port in lower case; an address without an origin stays as it is. */
export function originOf(url: string): string {
  return (ORIGIN.exec(url)?.[0] ?? url).toLowerCase();
}

/** Whether an address may load; entries without an origin, such as "about:blank", match as a whole. */
export function originAllowed(url: string, allowed: readonly string[] | undefined): boolean {
  if (!allowed) return true;
  const origin = originOf(url);
  return allowed.some((entry) => entry.toLowerCase() === origin);
}
