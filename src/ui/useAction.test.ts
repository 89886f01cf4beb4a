import { act, renderHook } from '@testing-library/react-native';
import { AxiosError, type AxiosResponse } from 'axios';
import { expectOutcome } from '@/core/reads/lateOutcome';
import { useAction } from './useAction';

const REASON = 'The project takes no more proposals.';

test.each([
  ['says so where no answer came', undefined, "This didn't go through. Try again."],
  ['keeps the reason where the server refused', 409, REASON],
])('a form whose work turns out later not to be done %s', async (_case, status, words) => {
  const failure = new AxiosError('', AxiosError.ERR_NETWORK);
  if (status) failure.response = { status, headers: {}, data: { detail: REASON } } as AxiosResponse;
  let tell = (_isDone: boolean) => {};
  expectOutcome(failure, new Promise((resolve) => (tell = resolve)));
  const { result } = await renderHook(() => useAction());
  await act(async () => void result.current.run(() => Promise.reject(failure)));
  expect(result.current.error).not.toBeNull();
  await act(async () => tell(false));
  expect(result.current.error).toBe(words);
});
