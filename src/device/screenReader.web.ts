// A browser doesn't tell.
export const useScreenReader = (): boolean => false;

export const timeToReach = async (ms: number): Promise<number> => ms;
