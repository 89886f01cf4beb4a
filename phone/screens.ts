// Every screen of the app, each with a sample person who finds something on it.
import type { TabId } from '@/core/navigation';
import type { PushedScreen, ScreenKind } from '@/core/pushedScreens';
import type { AppPhone } from './app';

export type ScreenName = TabId | ScreenKind;
type Person = 'buyer' | 'seller' | 'both' | 'agent';
type Row = Record<string, unknown>;

interface Sample {
  as: Person;
  /** The screen's parameter, and the list whose first fitting row gives it. */
  about?: [parameter: string, list: string, fits?: (row: Row) => boolean];
}

const buyer: Sample = { as: 'buyer' };
const seller: Sample = { as: 'seller' };

const TABS: Record<TabId, Sample> = {
  home: buyer,
  browse: buyer,
  orders: buyer,
  inbox: buyer,
  profile: buyer,
};

const PUSHED: Record<ScreenKind, Sample> = {
  service_detail: { as: 'buyer', about: ['slug', '/services'] },
  freelancer_list: buyer,
  freelancer_profile: { as: 'buyer', about: ['username', '/users/freelancers'] },
  favorites: buyer,
  thread: { as: 'buyer', about: ['conversationId', '/messages/conversations'] },
  order_detail: {
    as: 'buyer',
    about: ['id', '/services/orders/buying', ({ status }) => status === 'delivered'],
  },
  notifications: buyer,
  create_service: seller,
  edit_service: { as: 'seller', about: ['id', '/services/my'] },
  my_services: seller,
  portfolio_manager: seller,
  service_analytics: { as: 'seller', about: ['id', '/services/my'] },
  my_reviews: seller,
  job_list: seller,
  job_detail: { as: 'seller', about: ['id', '/jobs'] },
  post_job: buyer,
  edit_job: { as: 'buyer', about: ['id', '/jobs/my/posted'] },
  my_proposals: seller,
  my_jobs: buyer,
  job_proposals: {
    as: 'buyer',
    about: ['jobId', '/jobs/my/posted', ({ proposal_count }) => Number(proposal_count) > 0],
  },
  my_buyer_requests: { as: 'both' },
  buyer_request_detail: { as: 'both', about: ['id', '/buyer-requests/my'] },
  contracts: buyer,
  contract_detail: { as: 'buyer', about: ['id', '/contracts/my'] },
  earnings: seller,
  receipt: { as: 'buyer', about: ['id', '/payments/transactions'] },
  payout_setup: seller,
  edit_profile: seller,
  email_prefs: buyer,
  notification_settings: buyer,
  privacy: buyer,
  change_password: buyer,
  change_email: buyer,
  security: buyer,
  help_legal: buyer,
  two_factor_enroll: buyer,
  two_factor_disable: buyer,
  active_sessions: buyer,
  delete_account: buyer,
  blocked_users: buyer,
  quick_replies: seller,
  saved_searches: buyer,
  how_it_works: buyer,
  contact_support: buyer,
  support_ticket: { as: 'agent', about: ['conversationId', '/admin/support/conversations'] },
};

const SCREENS: Record<ScreenName, Sample> = { ...TABS, ...PUSHED };
export const SCREEN_NAMES = Object.keys(SCREENS) as ScreenName[];

export const isScreenName = (name: string): name is ScreenName => Object.hasOwn(SCREENS, name);
export const isTab = (name: ScreenName): name is TabId => Object.hasOwn(TABS, name);

/** The address of the person for whom a screen has something to show. */
export const personFor = (name: ScreenName) => `${SCREENS[name].as}@nuvel.test`;

const HOME_TAB = /^(الرئيسية|Home)/;

/** Opens a screen, about the signed-in person's own record where it shows one, and lets it load. */
export async function openScreen(phone: AppPhone, name: ScreenName): Promise<void> {
  await phone.waitFor(HOME_TAB);
  if (isTab(name)) await phone.open(name);
  else {
    const parameters = await parametersOf(phone, SCREENS[name]);
    await phone.open('home', { kind: name, ...parameters } as PushedScreen);
  }
  // What has come may ask for more.
  do {
    await phone.waitFor(() => phone.line.isQuiet(), { what: 'the last answer' });
    await phone.settle();
  } while (!phone.line.isQuiet());
}

async function parametersOf(phone: AppPhone, { about }: Sample): Promise<Record<string, string>> {
  if (!about) return {};
  const [parameter, list, fits = () => true] = about;
  const answer = await phone.api<Row[] | Record<string, Row[]>>(list);
  const rows = Array.isArray(answer) ? answer : Object.values(answer).find(Array.isArray);
  const row = rows?.find(fits);
  if (!row) throw new Error(`This person has nothing to show there: ${list} is empty`);
  return { [parameter]: String(row[parameter] ?? row.id) };
}
