/** The phone's build carries the three faces inside the app: there is nothing to load. */
export async function loadFonts(): Promise<void> {}
