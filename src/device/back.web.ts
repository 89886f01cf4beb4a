import { type BackRank, createBackStack } from './backStack';

export type { BackRank } from './backStack';

const stack = createBackStack();

/** Asks the handler when the user goes back, by the browser's Back or Escape; gives the remover. */
export function onBack(rank: BackRank, handler: () => boolean): () => void {
  return stack.add(rank, handler);
}

/*
 * The browser only tells of a way back when there is an entry to go back from: one spare entry lies
 * on top of the page's own. A used press puts the spare back; an unused one leaves the page.
 * Each entry carries its height, as links in the address bar add entries of their own.
 */
type EntryState = { height: number };

function heightOf(state: unknown): number | null {
  const height = (state as EntryState | null)?.height;
  return typeof height === 'number' ? height : null;
}

let height = heightOf(history.state) ?? 0;

function layEntry(): void {
  if (height > 0) return;
  history.replaceState({ height: 0 } satisfies EntryState, '');
  history.pushState({ height: 1 } satisfies EntryState, '');
  height = 1;
}

function followHistory(): void {
  const arrived = heightOf(history.state);
  if (arrived === null) {
    // A new address fragment: an entry that the browser has added above the present one.
    height += 1;
    history.replaceState({ height } satisfies EntryState, '');
    return;
  }
  const wentBack = arrived < height;
  height = arrived;
  if (!wentBack) return;
  if (stack.press()) layEntry();
  else history.go(-(arrived + 1));
}

layEntry();
window.addEventListener('popstate', followHistory);
window.addEventListener('hashchange', () => {
  if (heightOf(history.state) === null) followHistory();
});
// With nothing before it the page could not be left: the next touch lays the spare entry again.
window.addEventListener('pointerdown', layEntry, true);

// First on the page to hear Escape, so that the toolkit's modal windows don't act on the same press.
let swallowRelease = false;
window.addEventListener(
  'keydown',
  (event) => {
    if (event.key !== 'Escape' || event.isComposing || event.repeat) return;
    swallowRelease = stack.press();
    if (!swallowRelease) return;
    event.preventDefault();
    event.stopImmediatePropagation();
  },
  true,
);
window.addEventListener(
  'keyup',
  (event) => {
    if (event.key !== 'Escape' || !swallowRelease) return;
    swallowRelease = false;
    event.stopImmediatePropagation();
  },
  true,
);
