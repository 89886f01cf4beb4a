import { testSandbox } from '@/core/api/testSandbox';
import { refundStage, sendDestination } from './pendingRefunds';

const sandbox = testSandbox();

test('a number that arrived unheard is not reported as refused by a server that takes none twice', async () => {
  await sandbox.signIn('buyer@nuvel.test');
  const path = '/payments/refund-details/r1';
  const post = { method: 'POST', path, times: 1 };
  await sandbox.control('answer', { method: 'GET', path, body: { destination: '•••4567' } });
  await sandbox.control('answer', { ...post, drop: true });
  await sandbox.control('answer', { ...post, status: 409 });
  await sendDestination('r1', { destination: '07701234567', holder_name: 'Sara' });
  expect(await sandbox.calls(`POST ${path}`)).toHaveLength(2);
  expect(await refundStage('r1')).toBe('done');
});
