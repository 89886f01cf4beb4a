import { testSandbox } from '@/core/api/testSandbox';
import { sendDestination } from './pendingRefunds';

const sandbox = testSandbox();

// A server that takes no number twice has got the first one, whose answer is lost both times.
test.each([
  { id: 'r1', what: 'the same number', second: '07701234567', state: 'open', outcome: 'taken' },
  { id: 'r2', what: 'a corrected one', second: '07709999999', state: 'open', outcome: 'refused' },
  {
    id: 'r3',
    what: 'the same, closed by now,',
    second: '07701234567',
    state: 'closed',
    outcome: 'refused',
  },
])('$what is $outcome', async ({ id, second, state, outcome }) => {
  await sandbox.signIn('buyer@nuvel.test');
  const path = `/payments/refund-details/${id}`;
  const held = { destination: '•••4567', state };
  const send = (destination: string) =>
    sendDestination(id, { destination, holder_name: 'Sara' }).then(
      () => 'taken',
      (failure) => (failure.response ? 'refused' : 'unheard'),
    );
  await sandbox.control('answer', { method: 'GET', path, body: held });
  await sandbox.control('answer', { method: 'POST', path, drop: true, times: 2 });
  await sandbox.control('answer', { method: 'POST', path, status: 409 });
  expect([await send('07701234567'), await send(second)]).toEqual(['unheard', outcome]);
});
