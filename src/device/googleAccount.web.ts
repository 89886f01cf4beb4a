import { choose } from './browserDialog';
import { isRtl } from './direction';
import { GoogleSignInError, type GoogleSignInResult } from './googleError';

type SamplePerson = { email: string; username: string };

/** A Google account that nobody has used with the marketplace yet. */
const NEWCOMER: SamplePerson = { email: 'newcomer@nuvel.test', username: 'newcomer' };

async function samplePeople(): Promise<SamplePerson[]> {
  const response = await fetch('/sandbox/people');
  return [NEWCOMER, ...((await response.json()) as SamplePerson[])];
}

/** Google's own chooser, with the sample people and a button for each other ending. */
export async function googleSignIn(_webClientId: string): Promise<GoogleSignInResult> {
  const people = await samplePeople();
  const ending = await choose<GoogleSignInResult | GoogleSignInError>({
    title: isRtl ? 'اختر حساب Google' : 'Choose a Google account',
    text: isRtl ? 'للمتابعة إلى نوفيل' : 'to continue to Nuvel',
    choices: [
      ...people.map(({ email, username }) => ({
        label: email,
        detail: username,
        value: { idToken: `google:${email}`, email },
      })),
      { label: isRtl ? 'بلا رمز هوية' : 'No identity token', value: {} },
      {
        label: isRtl ? 'خدمات Google Play غير متوفرة' : 'No Google Play services',
        value: new GoogleSignInError('no_play_services'),
      },
      { label: isRtl ? 'خطأ آخر' : 'Another failure', value: new GoogleSignInError('other') },
    ],
  });
  if (ending instanceof GoogleSignInError) throw ending;
  return ending ?? 'cancelled';
}

/** The chooser remembers nobody. */
export async function googleSignOut(_webClientId: string): Promise<void> {}
