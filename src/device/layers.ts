import './layers.css';
import { noteScreenChange } from './doubleTap';

/** Browser only. What stands above the app: sheets in the order of their opening, dialogs over all. */
export type LayerRank = 'sheet' | 'dialog';

export type Layer = { element: HTMLElement; close: () => void };

// The toolkit's own modal windows stand at 9999.
const Z_INDEX: Record<LayerRank, number> = { sheet: 9999, dialog: 10000 };

let open: { rank: LayerRank; element: HTMLElement }[] = [];

function topLayer(): HTMLElement | undefined {
  return (open.findLast((layer) => layer.rank === 'dialog') ?? open.at(-1))?.element;
}

// What a closing layer dimmed comes back softly.
const VEIL_MS = 160;

function liftVeil(rank: LayerRank): void {
  const veil = document.createElement('div');
  veil.className = 'nuvel-veil';
  veil.style.zIndex = String(Z_INDEX[rank]);
  veil.style.animationDuration = `${VEIL_MS}ms`;
  document.body.append(veil);
  setTimeout(() => veil.remove(), VEIL_MS);
}

// Only the top layer takes clicks, keys and a screen reader; it can lose the focus to no other.
function quietTheRest(): void {
  const top = topLayer();
  for (const child of document.body.children) {
    if (child instanceof HTMLElement) child.inert = top !== undefined && child !== top;
  }
}

/** Keyboard and screen reader go on inside the layer, unless a field there has the focus already. */
export function focusInside(layer: HTMLElement): void {
  if (layer.contains(document.activeElement)) return;
  const dialog = layer.querySelector<HTMLElement>('[role$="dialog"]') ?? layer;
  dialog.tabIndex = -1;
  dialog.focus({ preventScroll: true });
}

/** A full-window layer in the page, bounded by the phone frame as the whole page is. */
export function openLayer(rank: LayerRank): Layer {
  const opener = document.activeElement;
  const element = document.createElement('div');
  element.className = 'nuvel-layer';
  element.style.zIndex = String(Z_INDEX[rank]);
  document.body.append(element);
  open = [...open, { rank, element }];
  quietTheRest();
  noteScreenChange();
  return {
    element,
    close: () => {
      if (!open.some((layer) => layer.element === element)) return;
      open = open.filter((layer) => layer.element !== element);
      element.remove();
      quietTheRest();
      liftVeil(rank);
      noteScreenChange();
      if (
        opener instanceof HTMLElement &&
        opener.isConnected &&
        document.activeElement === document.body
      ) {
        opener.focus({ preventScroll: true });
      }
    },
  };
}
