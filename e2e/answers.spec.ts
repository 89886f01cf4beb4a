// The server is written by others, and changes with every release: whatever becomes of a field, the
// screens that show it stand, and no sentence has a value in it that is none.
import type { ClientRequest, IncomingMessage } from 'node:http';
import { join } from 'node:path';
import type { PushedScreen } from '@/core/pushedScreens';
import { type AppPhone, openApp } from '../phone/app';
import { moduleOf } from '../phone/native/bundle';
import { fillsApp, isTab, openScreen, personFor, SCREEN_NAMES } from '../phone/screens';
import { expect, test } from './app';

/** Names of fields that hold one of a few values, to which the next release may add. */
const HOLDS_A_KIND = /(status|type|level|kind|reason|provider|tier|duration|role|state|event)$/;

const CHANGES = {
  null: () => null,
  missing: () => undefined,
  'of another kind': (value: unknown, name: string) => {
    if (typeof value === 'number') return String(value);
    return typeof value === 'string' && HOLDS_A_KIND.test(name) ? 'new_value' : value;
  },
};
type Change = keyof typeof CHANGES;
const KINDS = Object.keys(CHANGES) as Change[];

/** What happens to which field of which answer, such as "/jobs/… client.username". */
type Case = { field: string; change: Change };

/** In so many openings each field has each change once; in two it stays as it is. */
const ROUNDS = KINDS.length + 2;

/** Asks the server for little when it is looked at again. */
const QUIET_TAB = 'profile';
const SETTLED_MS = 50;

const CRASH = /^(تعذّر عرض هذه الشاشة|This screen could not be shown)$/;
const NO_WORD = /\b(null|undefined|NaN|Invalid Date)\b|ليس رقم|\[object/;

const PEOPLE = { buyer: 'ar', seller: 'en', both: 'ar', agent: 'en' } as const;

for (const [person, language] of Object.entries(PEOPLE)) {
  test(`other answers than usual harm no screen: ${person}`, async ({ workerSandbox }) => {
    test.setTimeout(180_000);
    await workerSandbox.reset();
    const as = `${person}@nuvel.test`;
    const phone = await openApp({ server: workerSandbox.url, as, language });
    const answers = changeAnswers(phone);
    const faults: string[] = [];

    /** Halves the changes as long as a half is enough for the fault. */
    async function search(name: string, open: Opening, cases: Case[]): Promise<boolean> {
      answers.change(cases);
      const [fault] = await open();
      if (!fault) return false;
      const half = Math.ceil(cases.length / 2);
      const first = half < cases.length && (await search(name, open, cases.slice(0, half)));
      const second = half < cases.length && (await search(name, open, cases.slice(half)));
      if (!first && !second) {
        const why = cases.map(({ field, change }) => `${field} is ${change}`).join(' and ');
        faults.push(`${name}: ${why}: "${fault}"`);
      }
      return true;
    }

    for (const [name, open] of openings(phone, person)) {
      answers.change([]);
      expect(await open(), `${name} as it is`).toEqual([]);
      const fields = answers.fields();
      for (let round = 0; round < ROUNDS; round += 1) {
        const cases = fields.flatMap(({ field, possible }, index) => {
          const change = KINDS[(index + round) % ROUNDS];
          return change && possible.has(change) ? [{ field, change }] : [];
        });
        if (cases.length > 0) await search(name, open, cases);
      }
    }
    phone.stop();
    expect([...new Set(faults)]).toEqual([]);
  });
}

/** Gives what nobody should see or hear there. */
type Opening = () => Promise<string[]>;

/** All tabs at once, as they load together, and each screen that this person opens. */
function* openings(phone: AppPhone, person: string): Generator<[name: string, open: Opening]> {
  const bundle = join(phone.project, 'dist', 'phone', 'app.js');
  const call = (path: string, ...args: unknown[]) => {
    const names = path.split('.');
    const { toApp } = phone.values;
    phone.runtime.exported(moduleOf(bundle, names[0] ?? ''), names, args.map(toApp));
  };
  const faults = () =>
    [CRASH, NO_WORD].flatMap((fault) =>
      phone
        .findAll(fault)
        .flatMap((node) => [phone.textOf(node), node.props.accessibilityLabel ?? ''])
        .filter((words) => fault.test(words)),
    );
  const load = async () => {
    do await phone.settle(SETTLED_MS);
    while (!phone.line.isQuiet());
  };

  yield [
    'tabs',
    async () => {
      call('forgetSession');
      call('useAuthStore.getState.().fetchUser');
      const seen: string[] = [];
      for (const tab of SCREEN_NAMES.filter(isTab)) {
        call('useNavStore.getState.().setActiveTab', tab);
        await load();
        seen.push(...faults().map((fault) => `${tab}: ${fault}`));
      }
      return seen;
    },
  ];
  for (const name of SCREEN_NAMES) {
    if (isTab(name) || fillsApp(name) || personFor(name) !== person) continue;
    let screen: PushedScreen | undefined;
    yield [
      name,
      async () => {
        call('useNavStore.getState.().popScreen', QUIET_TAB);
        call('invalidateReads');
        call('useAuthStore.getState.().fetchUser');
        await phone.settle(0);
        if (screen) call('useNavStore.getState.().pushScreen', QUIET_TAB, screen);
        else {
          const open: AppPhone['open'] = (_tab, wanted) => {
            screen = wanted;
            return phone.open(QUIET_TAB, wanted);
          };
          await openScreen({ ...phone, open }, name);
        }
        await load();
        return faults();
      },
    ];
  }
}

/** Changes the fields of all answers that reach the phone, and notes which there are. */
function changeAnswers(phone: AppPhone) {
  let changes = new Map<string, Change>();
  const known = new Map<string, Set<Change>>();

  function changed(value: unknown, place: string): unknown {
    if (Array.isArray(value)) return value.map((one) => changed(one, place));
    if (typeof value !== 'object' || value === null) return value;
    const fields = Object.entries(value).map(([name, held]) => {
      const field = `${place}.${name}`;
      note(field, name, held);
      const change = changes.get(field);
      return [name, change ? CHANGES[change](held, name) : changed(held, field)];
    });
    return Object.fromEntries(fields);
  }

  function note(field: string, name: string, held: unknown) {
    const possible = KINDS.filter((change) => CHANGES[change](held, name) !== held);
    known.set(field, new Set([...(known.get(field) ?? []), ...possible]));
  }

  const { receive } = phone.line;
  phone.line.receive = async (answer) => {
    const bytes = await receive(answer);
    const { method, path } = (answer as IncomingMessage & { req: ClientRequest }).req;
    const isRead = method === 'GET' && answer.statusCode === 200;
    if (!isRead || !answer.headers['content-type']?.includes('json')) return bytes;
    const place = path.replace(/^\/api\/v1|\?.*$/g, '').replace(/[\da-f]{8}-[\da-f-]{27}/g, '…');
    return Buffer.from(JSON.stringify(changed(JSON.parse(String(bytes)), place)));
  };
  return {
    change(cases: Case[]) {
      known.clear();
      changes = new Map(cases.map(({ field, change }) => [field, change]));
    },
    /** Those that have come since, with what can become of them. */
    fields: () => [...known].map(([field, possible]) => ({ field, possible })),
  };
}
