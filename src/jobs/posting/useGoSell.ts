import { useOpenScreen } from '@/core/openScreen';
import { defaultModeFor, useActiveMode } from '@/core/session/activeMode';
import { useAuthStore } from '@/core/session/authStore';
import { switchToSelling } from '@/shell/state/modeNotice';

/** Leads those who offer work to where they can: to a service of their own. */
export function useGoSell(): () => void {
  const user = useAuthStore((state) => state.user);
  const [mode] = useActiveMode(defaultModeFor(user));
  const open = useOpenScreen();
  return () => {
    switchToSelling(mode);
    open({ kind: 'create_service' });
  };
}
