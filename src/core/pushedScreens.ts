/** Every screen that can lie above a tab's root, with its parameters; "?": may be left out. */
const SCREENS = {
  service_detail: ['slug', 'source?'],
  freelancer_list: [],
  freelancer_profile: ['username'],
  favorites: [],
  thread: ['conversationId'],
  order_detail: ['id'],
  notifications: [],
  create_service: ['prefillTitle?', 'prefillDescription?', 'fromJobId?'],
  edit_service: ['id'],
  my_services: [],
  portfolio_manager: [],
  service_analytics: ['id'],
  my_reviews: [],
  job_list: [],
  job_detail: ['id'],
  post_job: [],
  edit_job: ['id'],
  my_proposals: [],
  my_jobs: [],
  job_proposals: ['jobId'],
  my_buyer_requests: [],
  buyer_request_detail: ['id'],
  contracts: [],
  contract_detail: ['id'],
  earnings: [],
  receipt: ['id'],
  payout_setup: [],
  edit_profile: [],
  email_prefs: [],
  notification_settings: [],
  privacy: [],
  change_password: [],
  change_email: [],
  security: [],
  help_legal: [],
  two_factor_enroll: [],
  two_factor_disable: [],
  active_sessions: [],
  delete_account: [],
  blocked_users: [],
  quick_replies: [],
  saved_searches: [],
  how_it_works: [],
  contact_support: ['orderId?'],
  support_ticket: ['conversationId'],
} as const satisfies Record<string, readonly string[]>;

export type ScreenKind = keyof typeof SCREENS;

type Parameter<Kind extends ScreenKind> = (typeof SCREENS)[Kind][number];
type Needed<Name> = Name extends `${string}?` ? never : Name;
type Optional<Name> = Name extends `${infer Bare}?` ? Bare : never;

/** A screen on a tab's stack: nothing but texts, so that a stack can be written out as JSON. */
export type PushedScreen<Kind extends ScreenKind = ScreenKind> = {
  [K in Kind]: { kind: K } & { [Name in Needed<Parameter<K>> & string]: string } & {
    [Name in Optional<Parameter<K>>]?: string;
  };
}[Kind];

/** Whether something read back from outside is a screen of this version, with all that it needs. */
export function isPushedScreen(value: unknown): value is PushedScreen {
  if (typeof value !== 'object' || value === null) return false;
  const entry = value as Record<string, unknown>;
  if (typeof entry.kind !== 'string' || !Object.hasOwn(SCREENS, entry.kind)) return false;
  return SCREENS[entry.kind as ScreenKind].every((parameter) => {
    const optional = parameter.endsWith('?');
    const given = entry[optional ? parameter.slice(0, -1) : parameter];
    return given === undefined ? optional : typeof given === 'string' && (optional || given !== '');
  });
}

const IDENTITY_KEYS = [
  'id',
  'slug',
  'conversationId',
  'username',
  'jobId',
  'orderId',
  'fromJobId',
] as const;

/** Tells two screens apart that both could lie on top: by kind and by what they show. */
export function screenIdentity(entry: PushedScreen): string {
  const parameters = entry as Partial<Record<string, string>>;
  const key = IDENTITY_KEYS.find((name) => parameters[name] != null);
  return `${entry.kind}:${key ? parameters[key] : ''}`;
}
