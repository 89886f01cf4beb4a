import { useRef, useState } from 'react';
import { getApiError } from '@/core/api/errors';

/** The one action of a sheet: `run` tells whether it succeeded; a second press meanwhile is ignored. */
export function useSheetAction(setBusy: (busy: boolean) => void) {
  const [error, setError] = useState<string | null>(null);
  // Holds from the press on, not from the next drawing on.
  const isRunning = useRef(false);
  const run = async (action: () => Promise<unknown>): Promise<boolean> => {
    if (isRunning.current) return false;
    isRunning.current = true;
    setBusy(true);
    setError(null);
    const failure = await action().then(
      () => null,
      (cause: unknown) => getApiError(cause),
    );
    isRunning.current = false;
    setBusy(false);
    setError(failure);
    return failure === null;
  };
  return { error, setError, run };
}
