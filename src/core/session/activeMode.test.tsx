import { act, renderHook, waitFor } from '@testing-library/react-native';
import { setItem } from '@/device/keyValue';
import type { User } from '../records/account';
import {
  clearActiveMode,
  defaultModeFor,
  getActiveMode,
  setActiveMode,
  shouldShowStartSelling,
  useActiveMode,
  useEffectiveRole,
} from './activeMode';

const person = (fields: Partial<User> = {}) =>
  ({ primary_role: 'client', signup_intent: null, is_seller: false, ...fields }) as User;

afterEach(clearActiveMode);

// First, as the device is read once.
test('a stored text that is no mode counts as none', async () => {
  await setItem('nuvel.active_mode', 'seller');
  expect(await getActiveMode()).toBeNull();
  const { result } = await renderHook(() => useActiveMode('freelancer'));
  await waitFor(() => expect(result.current[0]).toBe('freelancer'));
});

test.each([
  ['nobody', null, 'client', false],
  ['a new buyer', person(), 'client', true],
  ['somebody who came to sell', person({ signup_intent: 'sell' }), 'freelancer', true],
  ['a seller', person({ is_seller: true }), 'freelancer', false],
  ['an onboarded seller', person({ onboarding_completed_at: '2027-01-01' }), 'freelancer', false],
  ['a support agent', person({ is_support: true }), 'client', false],
])('%s', (_name, user, mode, invited) => {
  expect(defaultModeFor(user)).toBe(mode);
  expect(shouldShowStartSelling(user, 'client')).toBe(invited);
  expect(shouldShowStartSelling(user, 'freelancer')).toBe(false);
});

test('all screens change sides together, and none shows the next person the last one’s', async () => {
  const one = await renderHook(() => useActiveMode('client'));
  const other = await renderHook(() => useActiveMode('client'));
  await act(() => one.result.current[1]('freelancer'));
  expect(other.result.current[0]).toBe('freelancer');

  await act(clearActiveMode);
  expect(other.result.current[0]).toBe('client');
});

test('staff act as staff, others in their mode, or in their own role when it is not followed', async () => {
  await setActiveMode('freelancer');
  const role = async (user: User, followMode: boolean) =>
    (await renderHook(() => useEffectiveRole(user, followMode))).result.current;
  expect(await role(person({ is_support: true }), true)).toBe('admin');
  expect(await role(person(), true)).toBe('freelancer');
  expect(await role(person(), false)).toBe('client');
});
