import { AxiosError, AxiosHeaders } from 'axios';
import { alertIfAccountClosed } from './closedAccount';

const mockAlert = jest.fn();
const mockOpenAddress = jest.fn();
jest.mock('@/device/alerts', () => ({ alert: (shown: object) => mockAlert(shown) }));
jest.mock('@/device/openAddress', () => ({ openAddress: (url: string) => mockOpenAddress(url) }));
jest.mock('@/core/session/authStore', () => ({ useAuthStore: {} }));

interface ShownAlert {
  title: string;
  buttons: { text: string; onPress?: () => void }[];
}

function refusal(status: number, headers: Record<string, string>): AxiosError {
  const config = { headers: new AxiosHeaders() };
  const response = { status, statusText: '', headers, data: {}, config };
  return new AxiosError('refused', undefined, config, undefined, response);
}

const onCreateAccount = jest.fn();
const onReactivate = jest.fn();

beforeEach(() => {
  jest.clearAllMocks();
  mockOpenAddress.mockRejectedValue(new Error('no mail app'));
});

const deactivated = { 'x-account-status': 'deactivated', 'x-reactivation-token': 'token' };

it.each([
  [
    'deleted',
    { 'x-account-status': 'deleted' },
    { onCreateAccount },
    ['Close', 'Create a new account'],
  ],
  ['deleted, without a way to register', { 'x-account-status': 'deleted' }, {}, ['Close']],
  ['deactivated by its owner', deactivated, { onReactivate }, ['Close', 'Reactivate my account']],
  ['deactivated, no reactivation offered', deactivated, {}, ['Close', 'Email support']],
  [
    'deactivated, with an empty token',
    { ...deactivated, 'x-reactivation-token': '' },
    { onReactivate },
    ['Close', 'Email support'],
  ],
  [
    'suspended, whatever token comes along',
    { ...deactivated, 'x-account-status': 'suspended' },
    { onReactivate },
    ['Close', 'Email support'],
  ],
])('an account that is %s', (_case, headers, waysOn, buttons) => {
  expect(alertIfAccountClosed(refusal(403, headers), waysOn)).toBe(true);
  const [shown] = mockAlert.mock.calls[0] as [ShownAlert];
  expect(shown.buttons.map(({ text }) => text)).toEqual(buttons);
});

it('leaves every other refusal to the caller', () => {
  for (const failure of [
    refusal(401, deactivated),
    refusal(403, {}),
    refusal(403, { 'x-account-status': 'asleep' }),
    new Error('no answer'),
  ]) {
    expect(alertIfAccountClosed(failure, { onReactivate })).toBe(false);
  }
  expect(mockAlert).not.toHaveBeenCalled();
});

it('names the typed address in the mail to support, and none where none was typed', () => {
  for (const email of ['a+b@nuvel.test', undefined]) {
    alertIfAccountClosed(refusal(403, { 'x-account-status': 'deactivated' }), { email });
    (mockAlert.mock.lastCall as [ShownAlert])[0].buttons[1]?.onPress?.();
  }
  const [named, plain] = mockOpenAddress.mock.calls.flat().map((url) => url.split('?')[1]);
  expect(named).toBe(
    'subject=Reactivate%20my%20account&body=The%20address%20on%20the%20account%3A%20a%2Bb%40nuvel.test',
  );
  expect(plain).toBe('subject=Reactivate%20my%20account');
});
