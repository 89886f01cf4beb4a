import { useEffect, useRef, useState } from 'react';
import { getApiError } from '@/core/api/errors';
import { listenAppForeground } from '@/core/appForeground';
import { useAuthStore } from '@/core/session/authStore';
import { useBackNavigation } from '@/core/tabPlace';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';

/** For work that may end after its screen was left: another one may lie in its place by then. */
export function useOwnScreen() {
  const leave = useBackNavigation();
  const open = useRef(false);
  useEffect(() => {
    open.current = true;
    return () => {
      open.current = false;
    };
  }, []);
  const [screen] = useState(() => ({
    isOpen: () => open.current,
    close: () => {
      if (open.current) leave();
    },
    /** Passes a failure on, and tells it to somebody who no longer sees it beside the form. */
    tellIfLeft: (failure: unknown): never => {
      if (!open.current)
        alert({ title: t('تعذّر الحفظ', 'Could not save'), message: getApiError(failure) });
      throw failure;
    },
  }));
  return screen;
}

/** The account may have changed elsewhere, such as by a link in a mail. */
export function useFreshAccount(): void {
  const fetchUser = useAuthStore((state) => state.fetchUser);
  useEffect(() => {
    void fetchUser();
    return listenAppForeground(() => void fetchUser());
  }, [fetchUser]);
}
