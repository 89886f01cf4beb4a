import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { startTestSandbox, type TestSandbox, until } from '@/core/api/testSandbox';
import { useAuthStore } from '@/core/session/authStore';
import { PhoneLoginScreen } from './PhoneLoginScreen';

const SELLER = 'seller@nuvel.test';
// A real server answers, on a machine that may be busy.
const SOON = { timeout: 10_000 };

let sandbox: TestSandbox;
beforeAll(async () => {
  sandbox = await startTestSandbox();
});
afterAll(async () => {
  await useAuthStore.getState().logout();
  await until(async () => (await sandbox.calls('POST /auth/logout')).length > 0);
  await sandbox.close();
});

it('signs in with a number as people write it and the code from the mail', async () => {
  await render(<PhoneLoginScreen onBackToLogin={() => {}} />);
  await fireEvent.changeText(screen.getByLabelText('Phone number'), '٠٧٧٠ ١٢٣-٤٥٦٧');
  await fireEvent.press(screen.getByRole('button', { name: 'Send verification code' }));

  const code = await screen.findByLabelText('Verification code', {}, SOON);
  expect(screen.getByText(/\+9647701234567/)).toBeVisible();
  expect(screen.getByRole('button', { name: /^Resend in 4\ds$/ })).toBeDisabled();
  const mails = await sandbox.control<{ code: string }[]>(`mail?to=${SELLER}`);
  const mailed = mails.at(-1)?.code ?? '';
  await fireEvent.changeText(code, `${mailed.slice(0, 3)}-${mailed.slice(3)}`);
  await fireEvent.press(screen.getByRole('button', { name: 'Verify and sign in' }));
  await waitFor(() => expect(useAuthStore.getState().user?.email).toBe(SELLER), SOON);
});
