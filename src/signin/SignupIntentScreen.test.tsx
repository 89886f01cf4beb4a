import { render, screen } from '@testing-library/react-native';
import type { User } from '@/core/records/account';
import { useAuthStore } from '@/core/session/authStore';
import { SignupIntentScreen } from './SignupIntentScreen';

// Google knows people with one name, and some with none.
it.each([
  ['Noor', null, /^Welcome, Noor\./],
  [null, null, /^Welcome to Nuvel\./],
])('greets a newcomer called %s %s', async (first_name, last_name, greeting) => {
  useAuthStore.setState({ user: { id: 'noor', first_name, last_name } as unknown as User });
  await render(<SignupIntentScreen />);
  expect(screen.getByRole('heading')).toHaveTextContent(greeting);
});
