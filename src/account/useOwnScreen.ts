import { useEffect, useRef, useState } from 'react';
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
    close: () => {
      if (open.current) leave();
    },
    /** Says why nothing was saved to somebody who no longer sees it beside the form. */
    tellIfLeft: (message: string) => {
      if (!open.current) alert({ title: t('تعذّر الحفظ', 'Could not save'), message });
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
