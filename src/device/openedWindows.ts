let count = 0;

/** For the windows above the app. */
export const noteOpenedWindow = (): void => {
  count += 1;
};

/** How many sheets and the like were opened since the app began. */
export const openedWindows = (): number => count;
