import type { User } from '@/core/records/account';
import { type ActiveMode, isStaff, shouldShowStartSelling } from '@/core/session/activeMode';
import { safeDisplayName } from '@/ui/people/names';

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
  return {
    signedIn,
    guest: !signedIn && !accountAwaited,
    staff,
    sellerHome: signedIn && !staff && mode === 'freelancer',
    offerSelling: signedIn && shouldShowStartSelling(user, mode),
    firstName: user ? calledBy(safeDisplayName(user)) : '',
  };
}

/** Half a name: "عبد" alone means a slave, "أبو" and "أم" a parent of nobody. */
const HALF_NAME = /^(?:عبد|أبو|ابو|أم|ام)$/;

function calledBy(name: string): string {
  const [first = '', second = ''] = name.split(' ');
  return HALF_NAME.test(first) ? `${first} ${second}`.trim() : first;
}
