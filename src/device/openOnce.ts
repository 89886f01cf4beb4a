/** Within this time, a second press on an address is the other half of a double tap. */
const DOUBLE_TAP_MS = 1000;

let last: { url: string; at: number; opened: Promise<void> } | null = null;

/** Opens an address that a double tap asks for twice only once; one that did not open may be tried at once. */
export function openOnce(url: string, open: () => Promise<void>): Promise<void> {
  if (last?.url === url && Date.now() - last.at < DOUBLE_TAP_MS) return last.opened;
  const opening = { url, at: Date.now(), opened: open() };
  last = opening;
  opening.opened.catch(() => {
    if (last === opening) last = null;
  });
  return opening.opened;
}
