import { writeAccount } from '@/core/session/writeAccount';
import { authApi } from '../api/authApi';
import type { User } from '../records/account';
import { useAuthStore } from './authStore';

test('a load from before a change whose answer was lost does not tell that it failed', async () => {
  const account = (is_totp_enabled: boolean) => ({ id: 'u1', is_totp_enabled }) as User;
  const answer = (user: User) => ({ data: user }) as Awaited<ReturnType<typeof authApi.getMe>>;
  useAuthStore.setState({ user: account(false), isAuthenticated: true });
  let arrive = (_user: User) => {};
  jest
    .spyOn(authApi, 'getMe')
    .mockReturnValueOnce(new Promise((done) => (arrive = (user) => done(answer(user)))))
    .mockImplementationOnce(async () => {
      arrive(account(false));
      await older;
      throw new Error('no line');
    })
    .mockResolvedValue(answer(account(true)));

  const older = useAuthStore.getState().fetchUser();
  const written = writeAccount(() => Promise.reject(new Error('no line')), {
    isDone: (fresh) => fresh.is_totp_enabled,
  });
  await expect(written).resolves.toBeUndefined();
});
