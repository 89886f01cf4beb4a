import { defaultModeFor, isSellerAccount, useActiveMode } from '@/core/session/activeMode';
import { useAuthStore } from '@/core/session/authStore';
import { useIntentGate } from '@/core/useIntentGate';
import type { Viewer } from './audienceRules';

/** Who looks at projects, as the rules of `audienceRules` ask for them. */
export function useViewer(): Viewer {
  const user = useAuthStore((state) => state.user);
  const signedIn = useAuthStore((state) => state.isAuthenticated);
  const [mode] = useActiveMode(defaultModeFor(user));
  return {
    signedIn,
    sellingMode: mode === 'freelancer',
    gate: useIntentGate(),
    signupIntentSell: user?.signup_intent === 'sell',
    isSeller: isSellerAccount(user),
  };
}
