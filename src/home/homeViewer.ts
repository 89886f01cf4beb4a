import type { User } from '@/core/records/account';
import { type ActiveMode, isStaff, shouldShowStartSelling } from '@/core/session/activeMode';
import { calledBy, safeDisplayName } from '@/ui/people/names';

/** Who looks at the home page, as far as its sections depend on it. */
export type HomeViewer = {
  signedIn: boolean;
  /** Surely nobody is signed in; false also while the server could not be asked yet. */
  guest: boolean;
  staff: boolean;
  /** The page is about the viewer's own sales instead of the market. */
  sellerHome: boolean;
  offerSelling: boolean;
  firstName: string;
};

export function homeViewer(
  user: User | null,
  signedIn: boolean,
  mode: ActiveMode,
  accountAwaited = false,
): HomeViewer {
  const staff = isStaff(user);
  const [first = '', ...rest] = user ? safeDisplayName(user).split(/\s+/) : [];
  return {
    signedIn,
    guest: !signedIn && !accountAwaited,
    staff,
    sellerHome: signedIn && !staff && mode === 'freelancer',
    offerSelling: signedIn && shouldShowStartSelling(user, mode),
    firstName: calledBy(first, rest.join(' ')),
  };
}
