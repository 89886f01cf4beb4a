import { isUnrenewedRefusal } from '../api/client';
import { errorAnswer } from '../api/errorBody';

/** Whether a failure says that the session is over; trouble on the way to the server does not. */
export function isDefinitiveAuthFailure(failure: unknown): boolean {
  if (failure instanceof Error && failure.message === 'no_refresh_token') return true;
  const status = errorAnswer(failure)?.status;
  return status === 403 || (status === 401 && !isUnrenewedRefusal(failure));
}
