import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { servicesApi } from '@/core/api/servicesApi';
import { testSandbox, until } from '@/core/api/testSandbox';
import { BlockUserModal } from './BlockUserModal';

const mockAlert = jest.fn();
jest.mock('@/device/alerts', () => ({ alert: (shown: unknown) => mockAlert(shown) }));

const sandbox = testSandbox();

test('a person counts as blocked once the server has said so', async () => {
  await sandbox.signIn('buyer@nuvel.test');
  const { freelancer } = await servicesApi.getBySlug('old-photo-restoration');
  // The list need not tell whose account it names.
  const blocked = { username: 'someone', first_name: 'Some', last_name: 'One' };
  await sandbox.control('answer', {
    method: 'GET',
    path: '/users/me/blocks',
    body: { blocks: [{ id: 'b', blocked }] },
  });
  const onBlocked = jest.fn();
  const block = { userId: freelancer!.id, userName: 'Some One', onClose() {}, onBlocked };
  await render(<BlockUserModal visible {...block} />);
  await fireEvent.press(screen.getByRole('button', { name: 'Confirm block' }));
  await until(async () => {
    await act(async () => {});
    return onBlocked.mock.calls.length > 0 || screen.queryAllByRole('alert').length > 0;
  });
  expect(screen.queryAllByRole('alert')).toEqual([]);
  expect(onBlocked).toHaveBeenCalledTimes(1);
  expect(mockAlert).toHaveBeenCalledWith(expect.objectContaining({ title: 'Blocked Some One' }));
});
