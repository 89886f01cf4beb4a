import { isAxiosError } from 'axios';
import { isRefusal } from '../api/errorBody';
import type { SignInResult } from './authState';

type Step = () => Promise<SignInResult>;

/** The first step of the sign-in under way, with what its person typed. */
let firstStep: Step | null = null;

/** Its person typed a recovery code: the screen where they did tells what that does to the account. */
let usesRecoveryCode = false;

export function noteRecoveryCode(): void {
  usesRecoveryCode = true;
}

export function wasRecoveryCodeUsed(): boolean {
  return usesRecoveryCode;
}

export function forgetSignIn(): void {
  firstStep = null;
}

async function take(step: Step): Promise<SignInResult> {
  const result = await step();
  if (result.kind === 'ok') forgetSignIn();
  return result;
}

export function beginSignIn(step: Step): Promise<SignInResult> {
  firstStep = step;
  usesRecoveryCode = false;
  return take(step);
}

/**
 * The second step of a sign-in, or the return to a closed account. The server takes the token of
 * either once: where the answer is lost the sign-in begins anew, and that shows what became of it.
 */
export async function goOnSigningIn(step: Step): Promise<SignInResult> {
  try {
    return await take(step);
  } catch (failure) {
    if (!firstStep || !isAxiosError(failure) || isRefusal(failure)) throw failure;
    return await take(firstStep).catch(() => Promise.reject(failure));
  }
}
