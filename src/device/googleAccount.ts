import { GoogleSignInError, type GoogleSignInResult } from './googleError';

let configured = false;

function service(webClientId: string) {
  const library =
    require('@react-native-google-signin/google-signin') as typeof import('@react-native-google-signin/google-signin');
  if (!configured) {
    library.GoogleSignin.configure({ webClientId });
    configured = true;
  }
  return library;
}

export async function googleSignIn(webClientId: string): Promise<GoogleSignInResult> {
  const { GoogleSignin, statusCodes, isErrorWithCode } = service(webClientId);
  try {
    await GoogleSignin.hasPlayServices({ showPlayServicesUpdateDialog: true });
    // Else the phone takes the last account again, also one that was refused, and asks nobody.
    await GoogleSignin.signOut().catch(() => {});
    const answer = await GoogleSignin.signIn();
    if (answer.type !== 'success') return 'cancelled';
    const { idToken, user } = answer.data;
    return { idToken: idToken ?? undefined, email: user.email };
  } catch (error) {
    const code = isErrorWithCode(error) ? error.code : null;
    if (code === statusCodes.SIGN_IN_CANCELLED) return 'cancelled';
    if (code === statusCodes.IN_PROGRESS) throw new GoogleSignInError('in_progress', error);
    if (code === statusCodes.PLAY_SERVICES_NOT_AVAILABLE) {
      throw new GoogleSignInError('no_play_services', error);
    }
    throw new GoogleSignInError('other', error);
  }
}

/** Works in a run that never signed in, too: the phone may remember an account from before. */
export async function googleSignOut(webClientId: string): Promise<void> {
  const { GoogleSignin } = service(webClientId);
  await GoogleSignin.signOut();
}
