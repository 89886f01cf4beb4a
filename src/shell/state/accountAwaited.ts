import { useAuthStore } from '@/core/session/authStore';

/** Somebody is signed in on this phone, but the server could not be asked yet who it is. */
export const useAccountAwaited = () =>
  useAuthStore((state) => state.bootstrapFailed && !state.isAuthenticated);
