import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { authApi } from '@/core/api/authApi';
import { forgetSession } from '@/core/personalMemory';
import type { User } from '@/core/records/account';
import { useAuthStore } from '@/core/session/authStore';
import { TabVisibleContext } from '@/core/tabPlace';
import { recordResend } from './resendLimits';
import { VerifyEmailCard } from './VerifyEmailCard';

const person = (id: string) =>
  ({ id, email: `${id}@nuvel.test`, is_email_verified: false }) as User;
const verify = jest.spyOn(authApi, 'verifyEmailCode');

beforeEach(() => {
  verify
    .mockReset()
    .mockResolvedValue({ status: 200 } as Awaited<ReturnType<typeof authApi.verifyEmailCode>>);
  // The reload of the account fails, which it keeps to itself.
  useAuthStore.setState({ user: person('noor'), fetchUser: async () => {} });
});

const confirm = () => screen.getByRole('button', { name: 'Confirm' });
const typeCode = (code: string) =>
  fireEvent.changeText(screen.getByLabelText('Confirmation code from the email'), code);

it('takes six digits of any keyboard, and is done although the account could not be reloaded', async () => {
  await render(<VerifyEmailCard />);
  await typeCode('1234567');
  expect(confirm()).toBeDisabled();
  await typeCode('١٢ ٣٤ ٥٦');
  await fireEvent.press(confirm());
  expect(verify).toHaveBeenCalledWith('123456');
  await waitFor(() => expect(screen.queryByTestId('verify-email-card')).toBeNull());
});

it('sends no second mail after one that another card has asked for', async () => {
  const resend = jest.spyOn(authApi, 'resendVerification');
  await render(<VerifyEmailCard />);
  const button = await screen.findByRole('button', { name: 'Resend link' });
  await recordResend();
  await fireEvent.press(button);
  await screen.findByRole('button', { name: 'Retry in 5:00' });
  expect(resend).not.toHaveBeenCalled();
});

it('confirms nobody else who signed in meanwhile', async () => {
  verify.mockImplementation(async () => {
    void forgetSession();
    useAuthStore.setState({ user: person('ali') });
    return {} as Awaited<ReturnType<typeof authApi.verifyEmailCode>>;
  });
  await render(<VerifyEmailCard />);
  await typeCode('123456');
  await fireEvent.press(confirm());
  await screen.findByText(/ali@nuvel\.test/);
  expect(useAuthStore.getState().user).toEqual(person('ali'));
  // What was typed belongs to the first person.
  expect(screen.getByLabelText('Confirmation code from the email')).toHaveProp('value', '');
});

it('looked at again, waits no longer than it must', async () => {
  const card = (visible: boolean) => (
    <TabVisibleContext value={visible}>
      <VerifyEmailCard />
    </TabVisibleContext>
  );
  await recordResend();
  const { rerender } = await render(card(true));
  await screen.findByRole('button', { name: 'Retry in 5:00' });
  await rerender(card(false));
  // The phone slept, and counted nothing.
  const later = Date.now() + 200_000;
  jest.spyOn(Date, 'now').mockReturnValue(later);
  await rerender(card(true));
  await screen.findByRole('button', { name: 'Retry in 1:40' }, { timeout: 3000 });
});
