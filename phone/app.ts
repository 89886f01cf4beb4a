// This app on the phone: its people, its stored settings, its screens.
//
//   const phone = await openApp({ server: sandbox.url, as: 'buyer@nuvel.test' });
//   await phone.press('تصفّح');
//   await phone.type('ابحث عن خدمة…', 'شعار', { submit: true });
//   console.log(phone.screen(), phone.problems);
//   phone.stop();
import { randomUUID } from 'node:crypto';
import { get } from 'node:http';
import { join } from 'node:path';
import type { TabId } from '@/core/navigation';
import type { PushedScreen } from '@/core/pushedScreens';
import type { AuthActions } from '@/core/session/authState';
import { type Start, startPhone } from './host';
import { moduleOf } from './native/bundle';
import type { Phone, PhoneStorage } from './phone';

const PROJECT = join(__dirname, '..');
/** Of all sample people. */
export const PASSWORD = 'Baghdad-2027';

/** The names under which a release knows the site and the payment companies, and the local server's. */
export const HOSTS = {
  'nuvel.example': 'localhost',
  'pay.qicard.example': 'pay.qicard.localhost',
  'pay.zaincash.example': 'pay.zaincash.localhost',
  'pay.cards.example': 'pay.switch.localhost',
  'pay.fib.example': 'pay.fib.localhost',
  'superqi.qicard.example': 'superqi.qicard.localhost',
  'zaincash.example': 'zaincash.localhost',
  'prizes.example': 'prizes.localhost',
};

export interface AppStart extends Omit<Partial<Start>, 'server'> {
  /** A running sandbox. */
  server: string;
  /** A sample person who is signed in already. */
  as?: string;
  /** Entries of the app's storage. */
  values?: Record<string, string>;
  /** Leaves the first-run question about notifications open. */
  askAboutNotifications?: boolean;
  notificationsOn?: boolean;
  /** Of an earlier start, with all that the app left there; the person and `values` are then in it. */
  storage?: PhoneStorage;
}

/** The phone with this app on it. */
export interface AppPhone extends Phone {
  /** A call of the signed-in person, past the app. */
  api<T = unknown>(path: string, body?: object): Promise<T>;
  /** Calls the sandbox's controls. */
  sandbox<T = unknown>(path: string, body?: object): Promise<T>;
  /** Puts a screen on a tab, as a press in the app would. */
  open(tab: TabId, screen?: PushedScreen): Promise<void>;
  /** Calls what the app's session offers, such as "login". */
  session(action: keyof AuthActions, ...args: unknown[]): Promise<void>;
  /** Leaves all screens that were opened. */
  close(): Promise<void>;
}

/** Starts the app as a person finds it on their phone. */
export async function openApp(start: AppStart): Promise<AppPhone> {
  const { as, values, askAboutNotifications, notificationsOn, ...rest } = start;
  const { server, language = 'ar', bundle = join(PROJECT, 'dist', 'phone', 'app.js') } = rest;
  const storage: PhoneStorage = rest.storage ?? {
    values: {
      'nuvel.locale': language,
      'nuvel.locale_chosen': '1',
      ...(!askAboutNotifications && { 'nuvel.notification_priming_shown': 'true' }),
      ...values,
    },
    secure: {},
    layout: { forced: language === 'ar' },
    permissions: new Map(),
    pushToken: `phone-${randomUUID()}`,
  };
  if (notificationsOn) storage.permissions.set('android.permission.POST_NOTIFICATIONS', 'granted');
  if (as && !rest.storage) {
    const body = { email: as, password: PASSWORD };
    const grant = await call<Grant>(server, '/api/v1/auth/login', { body });
    storage.secure['nuvel-nuvel.access_token'] = grant.access_token;
    storage.secure['nuvel-nuvel.refresh_token'] = grant.refresh_token;
  }
  const token = storage.secure['nuvel-nuvel.access_token'];

  const given = { project: PROJECT, hosts: HOSTS, ...rest, language, bundle, storage };
  const phone = await startPhone(given);
  const { stop } = phone;
  const stopPushes = listenForPushes(server, storage.pushToken, phone.push);

  /** Calls what one of the app's stores offers. */
  const use =
    (store: string) =>
    async (action: string, ...args: unknown[]) => {
      const path = [store, 'getState', '()', action];
      phone.runtime.exported(moduleOf(bundle, store), path, args.map(phone.values.toApp));
      await phone.settle();
    };
  const navigate = use('useNavStore');

  return Object.assign(phone, {
    api: <T>(path: string, body?: object) => call<T>(server, `/api/v1${path}`, { token, body }),
    sandbox: <T>(path: string, body?: object) => call<T>(server, `/sandbox/${path}`, { body }),
    async open(tab: TabId, screen?: PushedScreen) {
      await navigate('setActiveTab', tab);
      if (screen) await navigate('pushScreen', tab, screen);
    },
    session: use('useAuthStore'),
    close: () => navigate('resetAll'),
    stop() {
      stopPushes();
      stop();
    },
  });
}

interface Grant {
  access_token: string;
  refresh_token: string;
}

async function call<T>(
  server: string,
  path: string,
  { token, body }: { token?: string; body?: object },
): Promise<T> {
  const response = await fetch(`${server}${path}`, {
    method: body ? 'POST' : 'GET',
    headers: {
      ...(body && { 'content-type': 'application/json' }),
      ...(token && { authorization: `Bearer ${token}` }),
    },
    body: body && JSON.stringify(body),
  });
  if (!response.ok) throw new Error(`${path}: ${response.status} ${await response.text()}`);
  return response.json() as Promise<T>;
}

/** The local server plays the push service, too. */
function listenForPushes(server: string, token: string, push: Phone['push']): () => void {
  const request = get(`${server}/sandbox/push/stream?device=${token}`, (answer) => {
    answer.setEncoding('utf8').on('data', (text: string) => {
      const [, message] = /^data: (.*)$/m.exec(text) ?? [];
      if (message) push(JSON.parse(message));
    });
  });
  // The server may end first.
  request.on('error', () => {});
  return () => request.destroy();
}
