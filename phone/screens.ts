// Every screen of the app, each with a sample person who finds something on it.
import type { TabId } from '@/core/navigation';
import type { PushedScreen, ScreenKind } from '@/core/pushedScreens';
import { type AppPhone, PASSWORD } from './app';

export type ScreenName = TabId | ScreenKind | Filling;
type Person = 'buyer' | 'seller' | 'both' | 'agent' | 'guest';
type Row = Record<string, unknown>;

interface Sample {
  as: Person;
  /** The screen's parameter, and the lists of which the first fitting row gives it. */
  about?: [parameter: string, lists: string | string[], fits?: (row: Row) => boolean];
}
/** A screen that fills the app: a press, a link or an answer leads there. */
interface FillingSample extends Sample {
  open: (phone: AppPhone, parameters: Record<string, string>) => Promise<unknown>;
}

const buyer: Sample = { as: 'buyer' };
const seller: Sample = { as: 'seller' };

const ORDERS = ['/services/orders/buying', '/services/orders/selling'];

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
    about: ['id', ORDERS, ({ status }) => status === 'delivered'],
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

/** A screen that a guest comes to from the sign-in. */
const fromSignIn = (press?: RegExp): FillingSample => ({
  as: 'guest',
  async open(phone) {
    await phone.session('requestSignIn');
    if (press) await phone.press(press);
  },
});
const VERIFYING = /^(جارٍ تأكيد الدفع…|Verifying payment…)$/;
/** What a payment page leads back to, at once or when the app has made sure of the payment. */
const afterPayment = (result: string, orderStatus: string, isSure = true): FillingSample => ({
  as: 'buyer',
  about: ['order', '/services/orders/buying', ({ status }) => status === orderStatus],
  async open(phone, { order }) {
    await phone.link(`nuvel://payment/result?status=${result}&order=service-order-${order}`);
    while (isSure && phone.find(VERIFYING)) {
      // On the phone's own time an answer would come too late.
      await phone.waitFor(() => phone.line.isQuiet(), { what: 'the last answer' });
      phone.runtime.fastForward(10_000);
      await phone.settle();
    }
  },
});

type Filling = keyof typeof FILLING;
const FILLING = {
  payment_confirmed: afterPayment('success', 'in_progress'),
  payment_verifying: afterPayment('success', 'pending', false),
  payment_unconfirmed: afterPayment('success', 'pending'),
  payment_failed: afterPayment('cancel', 'pending'),
  sign_in: fromSignIn(),
  register: fromSignIn(/^(إنشاء حساب جديد|Create)/),
  forgotten_password: fromSignIn(/^(نسيت كلمة المرور؟|Forgot password\?)$/),
  guest_support: fromSignIn(/^(تواصل مع الدعم|Contact support)$/),
  second_step: {
    as: 'guest',
    open: (phone) => phone.session('login', 'twostep@nuvel.test', PASSWORD),
  },
  // Nobody goes back from here: the last one.
  signup_intent: {
    as: 'guest',
    open: (phone) =>
      phone.session('register', {
        email: 'noor@nuvel.test',
        password: 'Karrada-river-7',
        first_name: 'نور',
        last_name: 'سالم',
        primary_role: 'client',
        terms_accepted: true,
      }),
  },
} satisfies Record<string, FillingSample>;

const SCREENS: Record<ScreenName, Sample> = { ...TABS, ...PUSHED, ...FILLING };
export const SCREEN_NAMES = Object.keys(SCREENS) as ScreenName[];

export const isScreenName = (name: string): name is ScreenName => Object.hasOwn(SCREENS, name);
export const isTab = (name: ScreenName): name is TabId => Object.hasOwn(TABS, name);
export const fillsApp = (name: ScreenName): name is Filling => Object.hasOwn(FILLING, name);

/** The sample person for whom a screen has something to show. */
export const personFor = (name: ScreenName): Person => SCREENS[name].as;
export const addressOf = (person: string) =>
  person === 'guest' ? undefined : `${person}@nuvel.test`;

const HOME_TAB = /^(الرئيسية|Home)/;

/** Opens a screen, about the signed-in person's own record where it shows one, and lets it load. */
export async function openScreen(phone: AppPhone, name: ScreenName): Promise<void> {
  await phone.waitFor(HOME_TAB);
  const parameters = await parametersOf(phone, SCREENS[name]);
  if (isTab(name)) await phone.open(name);
  else if (fillsApp(name)) await FILLING[name].open(phone, parameters);
  else await phone.open('home', { kind: name, ...parameters } as PushedScreen);
  // What has come may ask for more.
  do {
    await phone.waitFor(() => phone.line.isQuiet(), { what: 'the last answer' });
    await phone.settle();
  } while (!phone.line.isQuiet());
}

/** Leaves a screen that fills the app, and those that led to it. */
export async function leaveScreen(phone: AppPhone): Promise<void> {
  for (let steps = 0; steps < 3 && !phone.find(HOME_TAB); steps += 1) {
    phone.hideKeyboard();
    await phone.back();
  }
}

async function parametersOf(phone: AppPhone, { about }: Sample): Promise<Record<string, string>> {
  if (!about) return {};
  const [parameter, lists, fits = () => true] = about;
  for (const list of [lists].flat()) {
    const answer = await phone.api<Row[] | Record<string, Row[]>>(list);
    const rows = Array.isArray(answer) ? answer : Object.values(answer).find(Array.isArray);
    const row = rows?.find(fits);
    if (row) return { [parameter]: String(row[parameter] ?? row.id) };
  }
  throw new Error(`This person has nothing to show there: nothing fits in ${lists}`);
}
