/** Why a sign-in with Google did not happen, other than by the person's own choice. */
export class GoogleSignInError extends Error {
  constructor(
    readonly code: 'in_progress' | 'no_play_services' | 'other',
    cause?: unknown,
  ) {
    super(`Google sign-in failed: ${code}`, { cause });
    this.name = 'GoogleSignInError';
  }
}

export type GoogleSignInResult = { idToken?: string; email?: string } | 'cancelled';
