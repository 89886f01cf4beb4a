import { useAuthStore } from '@/core/session/authStore';
import { useGoSell } from './posting/useGoSell';

/** Leads somebody who looks for work to a service of their own; a guest gets an account first. */
export function useAddService(): () => void {
  const goSell = useGoSell();
  return () => {
    const { isAuthenticated, requestSignIn } = useAuthStore.getState();
    if (isAuthenticated) goSell();
    else requestSignIn({ register: true });
  };
}
