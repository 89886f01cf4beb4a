import { getSecureItem, SECURE_KEYS } from './tokenStore';

/** Seconds until the token expires (negative afterwards), or null when it does not say. */
export function accessTokenTtlSeconds(token: string, now: number = Date.now()): number | null {
  const [, payload, signature, ...rest] = token.split('.');
  if (payload === undefined || signature === undefined || rest.length > 0) return null;
  try {
    const { exp } = JSON.parse(atob(payload.replace(/-/g, '+').replace(/_/g, '/')));
    return typeof exp === 'number' ? exp - now / 1000 : null;
  } catch {
    return null;
  }
}

export async function getAccessTokenTtlSeconds(): Promise<number | null> {
  try {
    const token = await getSecureItem(SECURE_KEYS.ACCESS_TOKEN);
    return token ? accessTokenTtlSeconds(token) : null;
  } catch {
    return null;
  }
}
