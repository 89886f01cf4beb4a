import { createHmac, randomBytes, timingSafeEqual } from 'node:crypto';
import type { TokenGrant } from '@/core/records/account';
import { refuse } from './refusals';
import { type Account, accounts, defineTable, MINUTE_MS, type World } from './world';

const ACCESS_TTL_S = 30 * 60;
const PARTIAL_TTL_MS = 10 * MINUTE_MS;
const REACTIVATION_TTL_MS = 15 * MINUTE_MS;

/** One sign-in on one device. */
export interface Session {
  id: string;
  user_id: string;
  refresh_token: string;
  /** Stays good until the newer pair was used once: an answer may get lost on its way. */
  previous_refresh_token: string | null;
  /** Raised by each refresh; tells an access token's age. */
  generation: number;
  /** Access tokens given out up to now end at this time, whatever they say themselves. */
  access_cut_off: number | null;
  access_cut_generation: number;
  user_agent: string;
  ip_address: string;
  created_at: string;
  last_used_at: string;
}

export const sessions = defineTable<Session>('sessions');

/** A step on the way to a session: the second step of a sign-in, or the offer to reactivate. */
interface PassingToken {
  id: string;
  user_id: string;
  purpose: 'second_step' | 'reactivate' | 'reset_password' | 'change_email';
  expires_at: number;
  /** The address that the account moves to. */
  new_email?: string;
}

export const passingTokens = defineTable<PassingToken>('passing_tokens');

const secret = randomBytes(32);
const encode = (value: unknown) => Buffer.from(JSON.stringify(value)).toString('base64url');
const signature = (text: string) => createHmac('sha256', secret).update(text).digest();
const opaque = () => randomBytes(32).toString('base64url');

interface AccessClaims {
  sub: string;
  sid: string;
  gen: number;
  iat: number;
  exp: number;
}

function signAccess(world: World, session: Session, ttl_s: number): string {
  const now_s = Math.floor(world.now() / 1000);
  const claims: AccessClaims = {
    sub: session.user_id,
    sid: session.id,
    gen: session.generation,
    iat: now_s,
    exp: now_s + ttl_s,
  };
  const text = `${encode({ alg: 'HS256', typ: 'JWT' })}.${encode(claims)}`;
  return `${text}.${signature(text).toString('base64url')}`;
}

function readAccess(token: string): AccessClaims | null {
  const [head, body, sign, ...rest] = token.split('.');
  if (!head || !body || !sign || rest.length > 0) return null;
  const given = Buffer.from(sign, 'base64url');
  const right = signature(`${head}.${body}`);
  if (given.length !== right.length || !timingSafeEqual(given, right)) return null;
  return JSON.parse(Buffer.from(body, 'base64url').toString()) as AccessClaims;
}

/** Whose access token this is, while it is good. */
export function callerOfToken(world: World, token: string) {
  const claims = readAccess(token);
  if (!claims || claims.exp * 1000 <= world.now()) return null;
  const session = sessions(world).get(claims.sid);
  const account = accounts(world).get(claims.sub);
  if (!session || account?.status !== 'active') return null;
  const cutOff = session.access_cut_off;
  if (cutOff !== null && claims.gen <= session.access_cut_generation && cutOff <= world.now())
    return null;
  if (claims.gen === session.generation) session.previous_refresh_token = null;
  session.last_used_at = world.iso();
  return { person: account, sessionId: session.id };
}

export interface Device {
  user_agent: string;
  ip_address: string;
}

export function startSession(world: World, account: Account, device: Device): TokenGrant {
  const session = sessions(world).add({
    id: world.id(),
    user_id: account.id,
    refresh_token: opaque(),
    previous_refresh_token: null,
    generation: 1,
    access_cut_off: null,
    access_cut_generation: 0,
    created_at: world.iso(),
    last_used_at: world.iso(),
    ...device,
  });
  return grantOf(world, account, session);
}

function grantOf(world: World, account: Account, session: Session): TokenGrant {
  return {
    access_token: signAccess(world, session, account.access_ttl_s ?? ACCESS_TTL_S),
    refresh_token: session.refresh_token,
  };
}

export function sessionOfRefreshToken(world: World, token: string): Session | undefined {
  return sessions(world).find(
    (one) => one.refresh_token === token || one.previous_refresh_token === token,
  );
}

/** Gives a new pair; the presented token dies as soon as that pair is used. */
export function rotateSession(world: World, token: string): TokenGrant {
  const session = sessionOfRefreshToken(world, token);
  const account = accounts(world).get(session?.user_id);
  if (!session || !account)
    throw refuse(401, 'انتهت الجلسة. سجّل الدخول مجدداً.', 'Your session has ended. Sign in again.');
  refuseClosedAccount(world, account);
  session.previous_refresh_token = token;
  session.refresh_token = opaque();
  session.generation += 1;
  session.last_used_at = world.iso();
  return grantOf(world, account, session);
}

/** From now on the person's tokens live this long; those given out before included. */
export function shortenTokens(world: World, account: Account, ttl_s: number | null): void {
  account.access_ttl_s = ttl_s;
  for (const session of sessions(world).filter((one) => one.user_id === account.id)) {
    session.access_cut_off = ttl_s === null ? null : world.now() + ttl_s * 1000;
    session.access_cut_generation = session.generation;
  }
}

export function passingToken(
  world: World,
  account: Account,
  purpose: PassingToken['purpose'],
  new_email?: string,
): string {
  const life = purpose === 'second_step' ? PARTIAL_TTL_MS : REACTIVATION_TTL_MS;
  return passingTokens(world).add({
    id: opaque(),
    user_id: account.id,
    purpose,
    new_email,
    expires_at: world.now() + life,
  }).id;
}

/** The account behind such a token. It stays good: a wrong code may be tried again. */
export function accountOfPassingToken(
  world: World,
  token: string,
  purpose: PassingToken['purpose'],
): Account {
  const row = passingTokens(world).get(token);
  const account = accounts(world).get(row?.user_id);
  if (!row || !account || row.purpose !== purpose || row.expires_at <= world.now())
    throw refuse(
      400,
      'انتهت صلاحية هذه الخطوة. ابدأ تسجيل الدخول من جديد.',
      'This step has expired. Start signing in again.',
    );
  return account;
}

/** Closed accounts get no tokens; the headers say what is left to do. */
export function refuseClosedAccount(world: World, account: Account): void {
  if (account.status === 'active') return;
  const headers: Record<string, string> = { 'x-account-status': account.status };
  if (account.status === 'deactivated' && account.can_reactivate)
    headers['x-reactivation-token'] = passingToken(world, account, 'reactivate');
  throw refuse(403, 'هذا الحساب مغلق.', 'This account is closed.', { headers });
}
