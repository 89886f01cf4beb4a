import { testSandbox, until } from '../api/testSandbox';
import {
  closeWs,
  getWsState,
  openWs,
  reconnectWs,
  WebSocketClient,
  type WsFrame,
  wsClient,
} from './wsClient';

// The first seconds of a run belong to other calls; here nobody competes for them.
jest.mock('../api/bootWindow', () => ({ deferMsFor: () => 0 }));

const BUYER = 'buyer@nuvel.test';

const sandbox = testSandbox();
let heard: unknown[];

beforeAll(async () => {
  wsClient.subscribe((frame: WsFrame) => heard.push(frame.data));
});
beforeEach(async () => {
  await sandbox.reset();
  await sandbox.signIn(BUYER);
  heard = [];
  void openWs();
  await untilOpen();
});
afterEach(closeWs);

const send = (data: unknown) =>
  sandbox.control<{ sent: number }>('frame', { email: BUYER, frame: { type: 'message', data } });

const untilOpen = () => until(() => getWsState() === 'open');

describe('after a loss the connection comes back by itself', () => {
  test.each([
    [
      'the server closes it',
      async () => {
        await sandbox.reset();
        await sandbox.signIn(BUYER);
      },
    ],
    [
      'the network breaks, and the first try to reconnect fails',
      async () => {
        await sandbox.control('answer', { path: '/auth/ws-ticket', status: 500, times: 1 });
        await sandbox.control('down', { down: true });
        await sandbox.control('down', { down: false });
      },
    ],
    [
      'it dies without a word, which the next return to the app finds out',
      async () => {
        const send = jest.spyOn(WebSocket.prototype, 'send').mockImplementation(() => {});
        wsClient.ensureConnected();
        await until(() => getWsState() !== 'open');
        send.mockRestore();
      },
    ],
    [
      'the server refuses it, and the person comes back to the app with a new session',
      async () => {
        await sandbox.control('session', { email: BUYER, kill: true });
        await until(() => getWsState() === 'idle');
        await sandbox.signIn(BUYER);
        wsClient.ensureConnected();
      },
    ],
  ])('%s', async (_name, lose) => {
    await lose();
    await until(() => getWsState() !== 'open');
    await untilOpen();
    await send('after');
    await until(() => heard.includes('after'));
  });
});

test('no event is lost or heard twice while one socket replaces the other, even at the second try', async () => {
  let count = 0;
  let isSending = true;
  const sending = (async () => {
    while (isSending) {
      count += 1;
      await send(count);
    }
  })();
  for (const answer of [{}, {}, { status: 500 }]) {
    await sandbox.control('answer', { path: '/auth/ws-ticket', times: 1, ...answer });
    void reconnectWs();
    expect(getWsState()).not.toBe('open');
    await untilOpen();
  }
  isSending = false;
  await sending;

  await until(() => heard.includes(count));
  expect([...heard].sort((a, b) => Number(a) - Number(b))).toEqual(
    Array.from({ length: count }, (_, index) => index + 1),
  );
});

test('once replaced, the old socket is closed', async () => {
  await reconnectWs();
  await untilOpen();
  let open = 0;
  do open = (await send('count')).sent;
  while (open > 1);
  expect(open).toBe(1);
});

test('a ticket that comes after the sign-out opens nothing', async () => {
  closeWs();
  await sandbox.control('answer', { path: '/auth/ws-ticket', delay_ms: 100, times: 1 });
  const opening = openWs();
  closeWs();
  await opening;
  expect(getWsState()).toBe('idle');
  expect((await send('late')).sent).toBe(0);
});

test('the server learns that the person left while the connection was being made', async () => {
  const sent = jest.spyOn(WebSocket.prototype, 'send');
  await reconnectWs();
  wsClient.setPresence('idle');
  await untilOpen();
  expect(sent).toHaveBeenCalledWith('{"type":"presence","state":"idle","idle_for":0}');
  sent.mockRestore();
});

test('what is no frame is dropped, and one listener’s failure does not reach the others', async () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation(() => {});
  const heardAfter = jest.fn();
  const stops = [
    wsClient.subscribe(() => {
      throw new Error('broken listener');
    }),
    wsClient.subscribe(heardAfter),
  ];
  await sandbox.control('frame', { email: BUYER, frame: null }).catch(() => {});
  await send({ id: 1 });
  await until(() => heardAfter.mock.calls.length > 0);
  expect(heardAfter).toHaveBeenCalledWith({ type: 'message', data: { id: 1 } });
  for (const stop of stops) stop();
  warn.mockRestore();
});

test('failing tries come further and further apart, and never end', async () => {
  const tries: number[] = [];
  const client = new WebSocketClient();
  client.configure(async () => {
    tries.push(jest.now() / 1000);
    throw new Error('no ticket');
  });
  void client.connect();
  await jest.advanceTimersByTimeAsync(200_000);
  client.close();

  const waits = tries.slice(1).map((time, index) => Math.round(time - (tries[index] ?? 0)));
  expect(waits.slice(0, 7)).toEqual([1, 2, 4, 8, 30, 60, 60]);
});
