import { act, renderHook } from '@testing-library/react-native';
import { AxiosError, AxiosHeaders } from 'axios';
import { forgetSession } from '@/core/personalMemory';
import * as alerts from '@/device/alerts';
import { useForgotPassword } from './useForgotPassword';

const mockForgotPassword = jest.fn();
beforeEach(() => {
  mockForgotPassword.mockReset();
  void forgetSession();
});
jest.mock('@/core/api/authApi', () => ({
  authApi: { forgotPassword: (email: string) => mockForgotPassword(email) },
}));

function failure(status?: number): AxiosError {
  const config = { headers: new AxiosHeaders() };
  const response = status ? { status, statusText: '', headers: {}, data: {}, config } : undefined;
  return new AxiosError('failed', 'ERR_NETWORK', config, {}, response);
}

it('asks before the same mail is sent again whose answer was lost', async () => {
  const question = jest.spyOn(alerts, 'alert').mockImplementation(() => {});
  mockForgotPassword.mockRejectedValueOnce(failure()).mockResolvedValue({});
  const { result } = await renderHook(useForgotPassword);
  await act(async () => result.current.changeEmail('ali@nuvel.test'));
  await act(async () => result.current.send());
  await act(async () => result.current.send());
  expect(mockForgotPassword).toHaveBeenCalledTimes(1);
  const { message, buttons } = question.mock.calls[0]![0];
  expect(message).toContain('ali@nuvel.test');
  await act(async () => buttons?.at(-1)?.onPress?.());
  expect(mockForgotPassword).toHaveBeenCalledTimes(2);
  expect(result.current.sent).toBe(true);
});

it.each([
  [400, true],
  [404, true],
  [422, true],
  [429, false],
  [500, false],
  [503, false],
  [undefined, false],
])('an answer of %s looks like a sent mail: %s', async (status, looksSent) => {
  mockForgotPassword.mockRejectedValue(failure(status));
  const { result } = await renderHook(useForgotPassword);
  await act(async () => result.current.changeEmail(' ali@nuvel.test '));
  await act(async () => result.current.send());
  expect(mockForgotPassword).toHaveBeenLastCalledWith('ali@nuvel.test');
  expect(result.current.sent).toBe(looksSent);
  expect(result.current.error === '').toBe(looksSent);

  await act(async () => result.current.changeEmail('ali@nuvel.test'));
  expect(result.current.error).toBe('');
});
