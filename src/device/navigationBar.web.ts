/** A browser has no navigation bar of the phone to colour. */
export function setNavigationBarStyle(_dark: boolean): void {}
