/** Longest wait for a quiet moment. */
const IDLE_MAX_WAIT_MS = 2000;

/** Resolves when drawing and input leave a moment free. */
export function whenIdle(): Promise<void> {
  return new Promise((resolve) => {
    if (typeof requestIdleCallback === 'function') {
      requestIdleCallback(() => resolve(), { timeout: IDLE_MAX_WAIT_MS });
    } else {
      setTimeout(resolve, 0);
    }
  });
}
