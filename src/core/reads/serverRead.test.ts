import { act, renderHook } from '@testing-library/react-native';
import { createElement } from 'react';
import { api, bodyOf } from '../api/client';
import { getApiError } from '../api/errors';
import { testSandbox, until } from '../api/testSandbox';
import { markOffline } from '../connectivity';
import { forgetSession } from '../personalMemory';
import type { SavedSearch } from '../records/services';
import { TabVisibleContext, useTabReturn } from '../tabPlace';
import { lateOutcome } from './lateOutcome';
import { unlessRefused } from './sendOnce';
import { catchUpWithNews, changeRead, useServerRead, writeRead } from './serverRead';
import type { Writing } from './sharedRead';

const LIST = 'GET /saved-searches';
const NEW = { search_type: 'service', name: 'X' };

const sandbox = testSandbox();
beforeEach(async () => {
  await sandbox.reset();
  await signIn('first@nuvel.test', ['A', 'B', 'C']);
});
afterEach(() => forgetSession());

let searches: SavedSearch[];
async function signIn(email: string, names: string[]) {
  await sandbox.control('set', { path: `users/${email}`, patch: {} });
  await sandbox.signIn(email);
  searches = [];
  for (const name of [...names].reverse()) {
    searches.push(await bodyOf(api.post('/saved-searches', { search_type: 'service', name })));
  }
}
const idOf = (name: string) => searches.find((one) => one.name === name)?.id;

/** The names on screen; a search that is switched off in small letters. */
const seen = (rows: SavedSearch[] | undefined) =>
  rows?.map(({ name, is_active }) => (is_active ? name : name?.toLowerCase())).join('');

async function openScreen(onChange?: (rows: SavedSearch[]) => void) {
  const { result, unmount } = await renderHook(() =>
    useServerRead<SavedSearch[]>('searches', {
      ask: () => bodyOf(api.get('/saved-searches')),
      onChange,
    }),
  );
  return {
    close: unmount,
    read: () => result.current,
    shows: () => seen(result.current.value),
    untilShows: (names: string) => settled(() => seen(result.current.value) === names),
    remove: (name: string) =>
      result.current.write(() => bodyOf(api.delete(`/saved-searches/${idOf(name)}`)), {
        show: (held) => held.filter((one) => one.name !== name),
        isDone: (fresh) => fresh.every((one) => one.name !== name),
      }),
    /** By what the server answers, or at once. */
    switchTo: (name: string, is_active: boolean, how?: Partial<Writing<SavedSearch[], unknown>>) =>
      result.current.write(
        () => bodyOf(api.patch<SavedSearch>(`/saved-searches/${idOf(name)}`, { is_active })),
        {
          show: (held, answer?: Partial<SavedSearch>) =>
            held.map((one) => (one.name === name ? { ...one, is_active, ...answer } : one)),
          ...how,
        },
      ),
  };
}

const settled = (holds: () => boolean | Promise<boolean>) => act(() => until(holds));
const plan = (answer: object) => sandbox.control('answer', { times: 1, ...answer });
/** The server does its work, and its answer stays on the way until `release`. */
const holdBack = (method: string) => plan({ method, path: '/saved*', after: true, hold: true });
const release = () => act(() => sandbox.control('release', {}));
const untilAsked = (call: string, times: number) =>
  settled(async () => (await sandbox.calls(call)).length === times);
const outcome = (work: Promise<unknown>) =>
  work.then(
    (answer) => (answer === undefined ? 'done, unanswered' : 'done'),
    () => 'failed',
  );

test('an answer from before a write is thrown away and asked for again', async () => {
  const screen = await openScreen();
  await screen.untilShows('ABC');
  await holdBack('GET');
  await act(async () => screen.read().refresh());
  await untilAsked(LIST, 2);
  await act(() => screen.remove('B'));
  expect(screen.shows()).toBe('AC');
  await release();
  await settled(() => !screen.read().refreshing);
  expect(screen.shows()).toBe('AC');
  expect(await sandbox.calls(LIST)).toHaveLength(3);
});

test('news on top of a load are on top of its answer too, which is not asked for again', async () => {
  const screen = await openScreen();
  await screen.untilShows('ABC');
  const tell = (name: string) =>
    act(async () =>
      changeRead<SavedSearch[]>(
        'searches',
        (held) => [{ ...NEW, id: name, name, is_active: true } as SavedSearch, ...held],
        { isNews: true },
      ),
    );
  await tell('Y');
  await holdBack('GET');
  await act(async () => screen.read().refresh());
  await untilAsked(LIST, 2);
  await tell('Z');
  expect(screen.shows()).toBe('ZYABC');
  await release();
  await settled(() => !screen.read().refreshing);
  expect(screen.shows()).toBe('ZABC');
  expect(await sandbox.calls(LIST)).toHaveLength(2);
});

test('a notification has the screen asked for again, unless that was asked for after it', async () => {
  const before = performance.now();
  const screen = await openScreen();
  await screen.untilShows('ABC');
  const asked = async () => (await sandbox.calls(LIST)).length;
  // The return of a line that an earlier test has cut may still bring a load of its own.
  await until(async () => {
    const times = await asked();
    await act(async () => catchUpWithNews(before));
    return (await asked()) === times;
  });
  const times = await asked();
  await act(async () => catchUpWithNews());
  await untilAsked(LIST, times + 1);
});

test('a write during the first load is part of what that shows', async () => {
  await holdBack('GET');
  const screen = await openScreen();
  await untilAsked(LIST, 1);
  await act(() => screen.remove('B'));
  await release();
  await screen.untilShows('AC');
});

test('what a load has seen of a write before its answer does not show twice', async () => {
  const screen = await openScreen();
  await screen.untilShows('ABC');
  await plan({ method: 'GET', path: '/saved*', delay_ms: 500 });
  await act(async () => screen.read().refresh());
  await untilAsked(LIST, 2);
  await holdBack('POST');
  const added = screen.read().write(() => bodyOf(api.post<SavedSearch>('/saved-searches', NEW)), {
    show: (held, answer) => (answer ? [answer, ...held] : held),
  });
  await settled(async () => (await sandbox.calls(LIST)).every(({ status }) => status === 200));
  await release();
  await act(() => added);
  expect(screen.shows()).toBe('XABC');
  await settled(() => !screen.read().refreshing);
  expect(screen.shows()).toBe('XABC');
});

test('a write that ends after its screen has closed is there when it opens again', async () => {
  const screen = await openScreen();
  await screen.untilShows('ABC');
  await holdBack('DELETE');
  const removal = screen.remove('B');
  await untilAsked(`DELETE /saved-searches/${idOf('B')}`, 1);
  await screen.close();
  await release();
  await removal;

  await holdBack('GET');
  const again = await openScreen();
  expect(again.shows()).toBe('AC');
  expect(again.read().loading).toBe(false);
});

test('of two writes whose answers cross, the later one holds', async () => {
  const screen = await openScreen();
  await screen.untilShows('ABC');
  await holdBack('PATCH');
  const first = screen.switchTo('B', false);
  await untilAsked(`PATCH /saved-searches/${idOf('B')}`, 1);
  await act(() => screen.switchTo('B', true));
  await release();
  await act(() => first);
  expect(screen.shows()).toBe('ABC');
  // Each answer may lack what the other write did, so the server has the last word.
  await untilAsked(LIST, 2);
});

test('what was out of sight is asked for once on return', async () => {
  const place = { visible: true };
  const { result, rerender } = await renderHook(
    () => {
      const ask = () => bodyOf(api.get<SavedSearch[]>('/saved-searches'));
      const read = useServerRead<SavedSearch[]>('searches', { ask });
      useTabReturn(read.reloadQuietly);
      return read;
    },
    {
      wrapper: ({ children }) =>
        createElement(TabVisibleContext, { value: place.visible }, children),
    },
  );
  await settled(() => seen(result.current.value) === 'ABC');
  for (const visible of [false, true]) {
    place.visible = visible;
    await rerender(undefined);
  }
  await settled(async () => (await sandbox.calls(LIST)).length === 2);
  await settled(() => !result.current.refreshing);
  expect(await sandbox.calls(LIST)).toHaveLength(2);
});

test('a list that stays as it was left is asked for on return if it could not be loaded', async () => {
  const place = { visible: true };
  const ask = () => bodyOf(api.get<SavedSearch[]>('/saved-searches'));
  await plan({ method: 'GET', path: '/saved*', status: 400 });
  const { result, rerender } = await renderHook(
    () => useServerRead<SavedSearch[]>('searches', { ask, staysAsLeft: true }),
    {
      wrapper: ({ children }) =>
        createElement(TabVisibleContext, { value: place.visible }, children),
    },
  );
  await settled(() => result.current.error !== null);
  const lookAway = async () => {
    for (const visible of [false, true]) {
      place.visible = visible;
      await rerender(undefined);
    }
  };
  await lookAway();
  await settled(() => seen(result.current.value) === 'ABC');
  await lookAway();
  expect(await sandbox.calls(LIST)).toHaveLength(2);
});

test('two screens of one thing share a request, and follow the same writes', async () => {
  const page = await openScreen();
  const sheet = await openScreen();
  await page.untilShows('ABC');
  // A part of the page that is drawn with the answer.
  await openScreen();
  const [untouched] = page.read().value ?? [];
  await act(() => sheet.switchTo('B', false));
  expect([page.shows(), sheet.shows()]).toEqual(['AbC', 'AbC']);

  await act(async () => page.read().refresh());
  await settled(() => !page.read().refreshing);
  expect(await sandbox.calls(LIST)).toHaveLength(2);
  expect(page.read().value?.[0]).toBe(untouched);
  await act(async () =>
    changeRead<SavedSearch[]>('searches', (held) => held.filter(({ name }) => name !== 'A')),
  );
  expect(page.shows()).toBe('bC');
});

test('once the newer of two screens has closed, the older one asks in its own way again', async () => {
  const asked: string[] = [];
  const open = (name: string) =>
    renderHook(() =>
      useServerRead<SavedSearch[]>('searches', {
        ask: () => {
          asked.push(name);
          return bodyOf(api.get('/saved-searches'));
        },
      }),
    );
  const below = await open('below');
  const above = await open('above');
  await settled(() => above.result.current.value !== undefined);
  await above.unmount();
  asked.length = 0;
  await act(async () => below.result.current.refresh());
  await settled(() => !below.result.current.refreshing);
  expect(asked).toEqual(['below']);
});

test('what shows at once goes back when the server refuses', async () => {
  const screen = await openScreen();
  await screen.untilShows('ABC');
  await plan({ method: 'PATCH', path: '/saved*', status: 409, delay_ms: 100 });
  const refused = outcome(screen.switchTo('B', false, { atOnce: true }));
  await screen.untilShows('AbC');
  expect(await act(() => refused)).toBe('failed');
  expect(screen.shows()).toBe('ABC');
  await untilAsked(LIST, 2);
});

test('the list comes by itself when the line is back', async () => {
  await sandbox.control('down', { down: true });
  const screen = await openScreen();
  await settled(() => screen.read().error !== null);
  expect(screen.read()).toMatchObject({ value: undefined, loading: false });
  await sandbox.control('down', { down: false });
  await screen.untilShows('ABC');
  expect(screen.read().error).toBeNull();
});

test('after a dead line, what nobody looks at is asked for once somebody does', async () => {
  const place = { visible: true };
  const { result, rerender } = await renderHook(
    () =>
      useServerRead<SavedSearch[]>('searches', {
        ask: () => bodyOf(api.get('/saved-searches')),
      }),
    {
      wrapper: ({ children }) =>
        createElement(TabVisibleContext, { value: place.visible }, children),
    },
  );
  await settled(() => seen(result.current.value) === 'ABC');
  place.visible = false;
  await rerender(undefined);
  markOffline();
  // The first answer tells that the line is back.
  await act(() => api.get('/health'));
  await act(() => api.get('/health'));
  expect(await sandbox.calls(LIST)).toHaveLength(1);
  place.visible = true;
  await rerender(undefined);
  await untilAsked(LIST, 2);
});

test('a failed refresh keeps the rows and says why, a quiet one says nothing', async () => {
  const screen = await openScreen();
  await screen.untilShows('ABC');
  for (const [load, error] of [
    ['reloadQuietly', null],
    ['refresh', 'Busy'],
  ] as const) {
    await plan({ method: 'GET', path: '/saved*', status: 400, body: { detail: 'Busy' } });
    const before = (await sandbox.calls(LIST)).length;
    await act(async () => screen.read()[load]());
    await untilAsked(LIST, before + 1);
    await settled(() => screen.read().error === error && !screen.read().refreshing);
    expect(screen.shows()).toBe('ABC');
  }
  await act(async () => screen.read().reloadQuietly());
  await settled(() => screen.read().error === null);
});

test('the next person sees, keeps and hears nothing of the last one', async () => {
  const onChange = jest.fn();
  const screen = await openScreen((rows) => onChange(seen(rows)));
  await screen.untilShows('ABC');
  await holdBack('GET');
  await act(async () => screen.read().refresh());
  await holdBack('DELETE');
  const ended = jest.fn();
  screen.remove('B').then(ended, ended);
  await untilAsked(`DELETE /saved-searches/${idOf('B')}`, 1);

  await sandbox.control('session', { email: 'first@nuvel.test', kill: true });
  await act(async () => void forgetSession());
  expect(screen.read()).toMatchObject({ value: undefined, loading: true });
  await settled(() => screen.read().error !== null);
  await act(() => signIn('second@nuvel.test', ['X']));
  await release();
  await screen.untilShows('X');
  expect(onChange.mock.calls.flat()).toEqual(['ABC', 'X']);
  expect(ended).not.toHaveBeenCalled();
});

test('an answer that outlives its screen and its session is not kept', async () => {
  await holdBack('GET');
  const screen = await openScreen();
  await untilAsked(LIST, 1);
  await screen.close();
  await forgetSession();
  await release();
  await sandbox.calls();

  await holdBack('GET');
  const next = await openScreen();
  expect(next.read()).toMatchObject({ value: undefined, loading: true });
});

test.each([
  ['was done', { after: true, drop: true }, 'done, unanswered', 'AC'],
  ['was done by a server in trouble', { after: true, status: 502 }, 'done, unanswered', 'AC'],
  ['was not done', { drop: true }, 'failed', 'ABC'],
  ['was done by an earlier try', { after: true, status: 409 }, 'done, unanswered', 'AC'],
  [
    'was done by a server of few words',
    { after: true, status: 200, body: {} },
    'done, unanswered',
    'AC',
  ],
  ['met somebody else on the way', { status: 200, body: {} }, 'failed', 'ABC'],
  ['is not possible as things stand', { status: 409 }, 'failed', 'ABC'],
])('a write without a good answer that %s is sent once', async (_what, trouble, ends, shown) => {
  const screen = await openScreen();
  await screen.untilShows('ABC');
  await plan({ method: 'DELETE', path: '/saved*', ...trouble });
  // The first look at what became of it fails as well.
  await plan({ method: 'GET', path: '/saved*', status: 400 });
  expect(await act(() => outcome(screen.remove('B')))).toBe(ends);
  expect(screen.shows()).toBe(shown);
  expect(await sandbox.calls(`DELETE /saved-searches/${idOf('B')}`)).toHaveLength(1);
});

const pressText = (screen: Awaited<ReturnType<typeof openScreen>>) =>
  act(() =>
    outcome(
      screen.read().write(() => bodyOf(api.post<SavedSearch>('/saved-searches', NEW)), {
        show: (held) => held,
        isDone: unlessRefused((fresh) => fresh.some(({ name }) => name === 'X')),
      }),
    ),
  );

test.each([
  ['at its first press did not get through', false, 'failed'],
  ['after one that nobody heard of has arrived late', true, 'done, unanswered'],
])('a text that is refused %s', async (_what, wasTried, ends) => {
  const screen = await openScreen();
  await screen.untilShows('ABC');
  if (wasTried) {
    await plan({ method: 'POST', path: '/saved*', drop: true });
    expect(await pressText(screen)).toBe('failed');
  }
  await api.post('/saved-searches', NEW);
  await plan({ method: 'POST', path: '/saved*', status: 409 });
  expect(await pressText(screen)).toBe(ends);
});

test('a text that is refused once the one before it is known to be there did not get through', async () => {
  const screen = await openScreen();
  await screen.untilShows('ABC');
  await plan({ method: 'POST', path: '/saved*', after: true, drop: true });
  await plan({ method: 'GET', path: '/saved*', status: 400, times: undefined });
  expect(await pressText(screen)).toBe('failed');
  await plan({ method: 'GET', path: '/saved*', times: 0 });
  await act(async () => screen.read().reloadQuietly());
  await screen.untilShows('XABC');
  await plan({ method: 'POST', path: '/saved*', status: 409 });
  expect(await pressText(screen)).toBe('failed');
});

test('a line that stays dead is told within seconds', async () => {
  const screen = await openScreen();
  await screen.untilShows('ABC');
  await sandbox.control('down', { down: true });
  expect(await act(() => outcome(screen.remove('B')))).toBe('failed');
  expect(screen.shows()).toBe('ABC');
});

test('what was done before the line died is known when the line is back', async () => {
  const screen = await openScreen();
  await screen.untilShows('ABC');
  await plan({ method: 'DELETE', path: '/saved*', after: true, drop: true });
  await plan({ method: 'GET', path: '/saved*', status: 400, times: undefined });
  const failure = await act(() => screen.remove('B').catch((cause: unknown) => cause));
  expect(getApiError(failure)).toContain('may have gone through');
  await plan({ method: 'GET', path: '/saved*', times: 0 });
  await act(async () => screen.read().reloadQuietly());
  expect(await act(() => lateOutcome(failure))).toBe(true);
  expect(screen.shows()).toBe('AC');
});

test.each([
  ['was done', { after: true }, true, 1],
  ['was not done', {}, true, 2],
  ['nobody can tell of', { after: true }, false, 1],
])(
  'after a write that %s the next press waits for word of it',
  async (_what, lost, isLineBack, sent) => {
    const screen = await openScreen();
    await screen.untilShows('ABC');
    const add = () =>
      outcome(
        screen.read().write(() => bodyOf(api.post<SavedSearch>('/saved-searches', NEW)), {
          show: (held, answer) => (answer ? [answer, ...held] : held),
          isDone: (fresh) => fresh.some(({ name }) => name === 'X'),
        }),
      );
    const posts = () => sandbox.calls('POST /saved-searches');
    const before = (await posts()).length;
    await plan({ method: 'POST', path: '/saved*', drop: true, ...lost });
    await plan({ method: 'GET', path: '/saved*', status: 400, times: undefined });
    expect(await act(add)).toBe('failed');
    if (isLineBack) await plan({ method: 'GET', path: '/saved*', times: 0 });
    expect(await act(add)).toMatch(isLineBack ? 'done' : 'failed');
    expect(await posts()).toHaveLength(before + sent);
    if (isLineBack) await screen.untilShows('XABC');
  },
);

test('work without a screen finds out, too, whether it was done', async () => {
  await plan({ method: 'DELETE', path: '/saved*', after: true, drop: true });
  const reading = { ask: () => bodyOf(api.get<SavedSearch[]>('/saved-searches')) };
  const { answer, value } = await writeRead(
    'searches',
    reading,
    () => api.delete(`/saved-searches/${idOf('B')}`),
    { show: (held) => held, isDone: (fresh) => fresh.every(({ name }) => name !== 'B') },
  );
  expect([answer, seen(value)]).toEqual([undefined, 'AC']);
});

test('work that outlives its session asks for nothing in the next one', async () => {
  await holdBack('DELETE');
  const reading = { ask: () => bodyOf(api.get<SavedSearch[]>('/saved-searches')) };
  const path = `/saved-searches/${idOf('B')}`;
  void writeRead('searches', reading, () => api.delete(path), { show: (held) => held });
  await untilAsked(`DELETE ${path}`, 1);
  await forgetSession();
  await release();
  await new Promise((resolve) => setTimeout(resolve, 1000));
  expect(await sandbox.calls(LIST)).toHaveLength(0);
});

test('a read that fails rests before it asks again, whoever wants it, and keeps its reason', async () => {
  await plan({ method: 'GET', path: '/saved*', status: 500, times: undefined });
  const screen = await openScreen();
  await settled(() => screen.read().error !== null);
  const errors = new Set<string | null>();
  for (let opened = 0; opened < 20; opened += 1) {
    const other = await openScreen();
    errors.add(other.read().error);
    await other.close();
  }
  expect((await sandbox.calls(LIST)).length).toBeLessThan(5);
  expect([...errors]).toEqual([screen.read().error]);

  await plan({ method: 'GET', path: '/saved*', times: 0 });
  await screen.untilShows('ABC');
});
