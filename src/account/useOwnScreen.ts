import { useEffect } from 'react';
import { getApiError } from '@/core/api/errors';
import { listenAppForeground } from '@/core/appForeground';
import { useAuthStore } from '@/core/session/authStore';
import { useBackNavigation, useInFront, useTabVisible } from '@/core/tabPlace';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';

/** For work that may end when nobody looks at its screen any more. */
export function useOwnScreen() {
  const close = useBackNavigation();
  const inFront = useInFront();
  return {
    inFront,
    close,
    /** Passes a failure on, and tells it to somebody who doesn't see it beside the form. */
    tellIfLeft(failure: unknown): never {
      if (!inFront())
        alert({ title: t('تعذّر الحفظ', 'Could not save'), message: getApiError(failure) });
      throw failure;
    },
  };
}

/** The account may have changed elsewhere, such as by a link in a mail. */
export function useFreshAccount(): void {
  const fetchUser = useAuthStore((state) => state.fetchUser);
  const visible = useTabVisible();
  useEffect(() => {
    if (!visible) return;
    void fetchUser();
    return listenAppForeground(() => void fetchUser());
  }, [fetchUser, visible]);
}
