const UPDATE_CHECK_DELAY_MS = 3000;
const UPDATE_CHECK_MAX_WAIT_MS = 15000;

let openSignal: () => void;
const homeDrawn = new Promise<void>((resolve) => {
  openSignal = resolve;
});

export function markHomeDrawn(): void {
  openSignal();
}

/** Holds background work back until the home screen has been drawn, or until it took too long. */
export function afterHomeDrawn(
  delayMs = UPDATE_CHECK_DELAY_MS,
  maxWaitMs = UPDATE_CHECK_MAX_WAIT_MS,
): Promise<void> {
  return new Promise((resolve) => {
    let afterDrawn: ReturnType<typeof setTimeout> | undefined;
    let settled = false;
    const finish = () => {
      settled = true;
      clearTimeout(longest);
      clearTimeout(afterDrawn);
      resolve();
    };
    const longest = setTimeout(finish, maxWaitMs);
    homeDrawn.then(() => {
      if (!settled) afterDrawn = setTimeout(finish, delayMs);
    });
  });
}
