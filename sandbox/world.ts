/**
 * The sandbox's world: every record that the server knows, in typed tables, and the clock.
 *
 * A new resource is one file:
 *
 *   export const orders = defineTable<OrderRow>('orders', { keys: ['public_ref'] });
 *
 *   export function register(app: FastifyInstance, world: World) {   // paths are below /api/v1
 *     app.get<{ Params: { id: string } }>('/services/orders/:id', (request) => {
 *       const me = mustBeSignedIn(request);                          // or personOf(request): Account | null
 *       const order = orders(world).get(request.params.id) ?? orders(world).named(request.params.id);
 *       if (!order) throw notFound();                                // refusals.ts; also refuse(409, 'عربي', 'English')
 *       return orderView(world, order, me);
 *     });
 *     world.whenDue((now) => { … });                                 // what moves by itself when time passes
 *   }
 *
 * and one line in `server.ts`. Rows hold what the resource needs; what goes out is made by a view function.
 * `POST /sandbox/set` reaches rows as `TABLE/KEY`, where KEY is the id or one of `keys`.
 *
 * Read input with `read(request.body, { title: text({ min: 1 }), price: whole() })` of fields.ts: typed, with
 * the real server's validation lists. Sample data: `idFor('services/logo')` gives the same id after each reset.
 * Others hear of things through `sendFrame` (live.ts), `notify` (notifications.ts: row, live frame and push in
 * one), `sendMail` (mail.ts).
 */
import { createHash, randomUUID } from 'node:crypto';
import type { FastifyRequest } from 'fastify';
import type { AppLocale, User } from '@/core/records/account';
import { lastNameInitial } from '@/ui/people/names';
import { refuse } from './refusals';

export const MINUTE_MS = 60_000;
export const HOUR_MS = 60 * MINUTE_MS;
export const DAY_MS = 24 * HOUR_MS;

interface TableOptions<T> {
  /** Fields that name a row beside its id, such as a slug. */
  keys?: (keyof T & string)[];
  /** A whole row for `POST /sandbox/set` on something that is not there yet. */
  make?: (world: World, key: string) => T;
}

export class Table<T extends { id: string }> {
  readonly #rows = new Map<string, T>();

  constructor(readonly options: TableOptions<T>) {}

  /** In the order in which they were added. */
  all(): T[] {
    return [...this.#rows.values()];
  }

  get(id: string | null | undefined): T | undefined {
    return id ? this.#rows.get(id) : undefined;
  }

  /** By id or by one of the table's keys, whatever the letter case. */
  named(key: string): T | undefined {
    const wanted = key.toLowerCase();
    return (
      this.get(key) ??
      this.find((row) =>
        (this.options.keys ?? []).some((name) => String(row[name] ?? '').toLowerCase() === wanted),
      )
    );
  }

  find(test: (row: T) => boolean): T | undefined {
    for (const row of this.#rows.values()) if (test(row)) return row;
    return undefined;
  }

  filter(test: (row: T) => boolean): T[] {
    return this.all().filter(test);
  }

  add(row: T): T {
    this.#rows.set(row.id, row);
    return row;
  }

  remove(id: string): boolean {
    return this.#rows.delete(id);
  }
}

// biome-ignore lint/suspicious/noExplicitAny: each table knows its own row; this map only finds tables by name
type AnyOptions = TableOptions<any>;
// biome-ignore lint/suspicious/noExplicitAny: as above
type AnyTable = Table<any>;

const definitions = new Map<string, AnyOptions>();

export function defineTable<T extends { id: string }>(name: string, options: TableOptions<T> = {}) {
  definitions.set(name, options);
  return (world: World): Table<T> => world.table(name) as Table<T>;
}

/** Moves what has fallen due. True when that may have made something else due. */
type DueRule = (now: number) => boolean | undefined;

export class World {
  #tables = new Map<string, AnyTable>();
  #aheadMs = 0;
  /** Ids given out so far while the sample world is being made. */
  #filled: number | null = null;
  readonly #dueRules: DueRule[] = [];
  readonly #resetRules: (() => void)[] = [];
  /** Address of the running server, for the links in mails. */
  site = '';

  constructor(readonly fill: (world: World) => void) {}

  now(): number {
    return Date.now() + this.#aheadMs;
  }

  /** The server's time, or a moment before (negative) or after it. */
  iso(offsetMs = 0): string {
    return new Date(this.now() + offsetMs).toISOString();
  }

  /** Rows of the sample world get the same ids at each reset. */
  id(): string {
    return this.#filled === null ? randomUUID() : idFor(`sample/${this.#filled++}`);
  }

  /** Undefined names give an empty table, so that files need not know who is loaded. */
  table(name: string): AnyTable {
    let table = this.#tables.get(name);
    if (!table) {
      table = new Table(definitions.get(name) ?? {});
      this.#tables.set(name, table);
    }
    return table;
  }

  isTable(name: string): boolean {
    return definitions.has(name);
  }

  whenDue(rule: DueRule): void {
    this.#dueRules.push(rule);
  }

  whenReset(rule: () => void): void {
    this.#resetRules.push(rule);
  }

  /** Settles everything whose time has come; one thing may lead to the next. */
  settle(): void {
    const MAX_CHAIN = 20;
    for (let round = 0; round < MAX_CHAIN; round++) {
      const now = this.now();
      if (!this.#dueRules.map((rule) => rule(now)).some(Boolean)) return;
    }
  }

  advance(ms: number): void {
    this.#aheadMs += ms;
    this.settle();
  }

  reset(): void {
    this.#tables = new Map();
    this.#aheadMs = 0;
    for (const rule of this.#resetRules) rule();
    this.#filled = 0;
    this.fill(this);
    this.#filled = null;
  }
}

/** The same text gives the same id, so that links into the sample world survive a reset. */
export function idFor(name: string): string {
  const hex = createHash('sha1').update(name).digest('hex');
  return `${hex.slice(0, 8)}-${hex.slice(8, 12)}-4${hex.slice(13, 16)}-a${hex.slice(17, 20)}-${hex.slice(20, 32)}`;
}

/** A person: the account record that the app reads, and what only the server knows. */
export interface Account extends Omit<User, 'is_payout_ready'> {
  status: 'active' | 'deactivated' | 'suspended' | 'deleted';
  password: string | null;
  /** The identity provider that the account signs in with, when it does. */
  social_provider: 'google' | 'facebook' | 'apple' | null;
  totp_secret: string | null;
  recovery_codes: string[];
  /** They stay reserved, and lead to the person. */
  former_usernames: string[];
  created_at: string;
  /** The seller's public side; `people.ts` makes the profile from it. */
  title: string;
  country: string;
  experience_level: string;
  seller_level: string;
  avg_response_time_hours: number | null;
  completion_rate: number;
  /** Sample people look online without a live connection of their own. */
  always_online: boolean;
  last_seen_at: string | null;
  /** What their app speaks: who never chose a language is written to in this one. */
  app_locale?: AppLocale;
  email_prefs: Record<string, boolean>;
  email_notifications_enabled: boolean;
  /** Mail to this address never arrives. */
  address_blocked: boolean;
  /** Access tokens live this long; null is the usual time. */
  access_ttl_s: number | null;
  /** A deactivated account whose owner may bring it back. */
  can_reactivate: boolean;
  /** Sign-in and registration ask for the bot challenge. */
  challenge: boolean;
}

export const accounts = defineTable<Account>('users', {
  keys: ['email', 'username'],
  make: (world, email) => newAccount(world, { email }),
});

/** An account with everything that was not given filled in. It is not in the world until it is added. */
export function newAccount(world: World, given: Partial<Account> & { email: string }): Account {
  const stem = given.email.split('@')[0] ?? 'member';
  return {
    id: idFor(`users/${given.email.toLowerCase()}`),
    username: stem.toLowerCase().replace(/[^a-z0-9_]/g, '_'),
    phone: null,
    first_name: stem,
    last_name: '',
    display_name: null,
    show_full_name: true,
    avatar_url: null,
    bio: '',
    city: 'Baghdad',
    skills: [],
    // Its owner has chosen none yet. The app would take one over, and begin in it the next time.
    locale: undefined,
    primary_role: 'client',
    is_seller: false,
    onboarding_completed_at: null,
    signup_intent: 'hire',
    is_superuser: false,
    is_support: false,
    is_email_verified: true,
    is_totp_enabled: false,
    has_password: given.password !== null,
    hide_presence: false,
    legal_name_locked: false,
    username_change: 'available',
    deletion_requested_at: null,
    chat_suspended_until: null,
    profile_completeness: 60,
    status: 'active',
    password: 'Baghdad-2027',
    social_provider: null,
    totp_secret: null,
    recovery_codes: [],
    former_usernames: [],
    created_at: world.iso(),
    title: '',
    country: 'Iraq',
    experience_level: 'intermediate',
    seller_level: 'new_seller',
    avg_response_time_hours: null,
    completion_rate: 1,
    always_online: false,
    last_seen_at: null,
    email_prefs: {},
    email_notifications_enabled: true,
    address_blocked: false,
    access_ttl_s: null,
    can_reactivate: true,
    challenge: false,
    ...given,
  };
}

/** Whose username this is, or was; letter case makes no other name. */
export function ownerOfUsername(world: World, username: string): Account | undefined {
  const wanted = username.toLowerCase();
  return accounts(world).find((one) =>
    [one.username, ...one.former_usernames].some((name) => name.toLowerCase() === wanted),
  );
}

/** A person as other people's records show them: the legal name stays private. */
export function personRef(person: Account) {
  const { id, username, display_name, avatar_url, show_full_name } = person;
  const names = display_name
    ? { first_name: display_name, last_name: '' }
    : {
        first_name: person.first_name,
        last_name: show_full_name ? person.last_name : lastNameInitial(person.last_name.trim()),
      };
  return { id, username, ...names, display_name, avatar_url };
}

interface Caller {
  person: Account;
  sessionId: string | null;
}

const callers = new WeakMap<FastifyRequest, Caller>();

/** Called once for each request that came with a good access token. */
export function rememberCaller(request: FastifyRequest, caller: Caller): void {
  callers.set(request, caller);
  const spoken = request.headers['x-locale'];
  if (spoken === 'ar' || spoken === 'en') caller.person.app_locale = spoken;
}

export const languageOf = (person: Account | undefined): AppLocale =>
  person?.locale ?? person?.app_locale ?? 'ar';

export function personOf(request: FastifyRequest): Account | null {
  return callers.get(request)?.person ?? null;
}

export const sessionIdOf = (request: FastifyRequest) => callers.get(request)?.sessionId ?? null;

export function mustBeSignedIn(request: FastifyRequest): Account {
  const person = personOf(request);
  if (!person) throw refuse(401, 'يرجى تسجيل الدخول', 'Please sign in');
  return person;
}

/** Support staff and administrators. */
export const isStaff = (person: Account) => person.is_superuser || person.is_support;
