// Finds what a person would call broken in a laid-out text: it is held against what Android draws, so
// that faults are found which no browser shows.
import type { ViewNode } from '../tree';
import { inkOfRuns } from './glyphs';
import type { LaidOut, LaidOutBox } from './layout';
import { isText } from './textView';

export interface Fault {
  kind: 'cut letters' | 'lost words' | 'torn word' | 'squeezed text' | 'off the screen';
  text: string;
  more: string;
}

/** Less than this many points of a letter are not missed. */
const UNSEEN = 0.7;
/** Some letters end in a tip that reaches out of their room; by how much, in parts of their size. */
const TIP = 0.1;
/** A text that is cut on purpose, and ends in "…", still tells something in this many points. */
const TELLING_WIDTH = 100;
/** As React Native hands colours on. */
const TRANSPARENT = 0;
const LETTER = /[\p{L}\p{N}]/u;

export function faultsIn(root: ViewNode, boxes: LaidOut): Fault[] {
  const faults: Fault[] = [];
  const look = (node: ViewNode, left: number, scrolls: boolean) => {
    const box = boxes.get(node.tag);
    if (!box || node.props.display === 'none' || node.props.opacity === 0) return;
    // A sheet has a window of its own, wherever its component stands.
    const x = node.viewName === 'RCTModalHostView' ? 0 : left + box.x;
    if (isText(node.viewName)) {
      // Words that only keep their room are not read.
      if (node.props.color !== TRANSPARENT) faults.push(...faultsOf(box, scrolls ? null : x));
    } else {
      const sideways = scrolls || node.viewName === 'AndroidHorizontalScrollView';
      for (const child of node.children) look(child, x, sideways);
    }
  };
  look(root, 0, false);
  return faults;
}

/** `left`: where the text stands on the screen; null if it can be scrolled there. */
function faultsOf(box: LaidOutBox, left: number | null): Fault[] {
  const { text: drawn, screen } = box;
  const ink = drawn && inkOfRuns(drawn.runs);
  if (!ink) return [];
  const { clip, layout, x, y } = drawn;
  const { text } = drawn.text;
  const faults: Fault[] = [];
  const add = (kind: Fault['kind'], more: string) => faults.push({ kind, text, more });

  // Where "…" takes the place of letters, the one before it may need more room than it had.
  const shortened = layout.lines.some((line) => line.ellipsis);
  const tip = shortened
    ? Infinity
    : TIP * Math.max(...drawn.text.fragments.map(({ size }) => size));
  const hidden = layout.lines.find(({ baseline }) => y + baseline > clip.bottom);
  if (hidden) add('lost words', text.slice(hidden.start));
  const cut = {
    left: clip.left - (x + ink.left) - tip,
    top: clip.top - (y + ink.top),
    right: x + ink.right - clip.right - tip,
    bottom: hidden ? 0 : y + ink.bottom - clip.bottom,
  };
  for (const [side, pixels] of Object.entries(cut)) {
    const points = pixels / screen.density;
    if (points > UNSEEN) add('cut letters', `${side}, ${points.toFixed(1)} points`);
  }

  if (shortened && box.width < TELLING_WIDTH) {
    add('squeezed text', `${Math.round(box.width)} points wide`);
  }

  const torn = layout.lines
    .slice(0, -1)
    .find(({ end }) => LETTER.test(text[end - 1] ?? '') && LETTER.test(text[end] ?? ''));
  if (torn) add('torn word', `${text.slice(torn.start, torn.end)}|${text.slice(torn.end)}`);

  if (left !== null) {
    const from = left + (x + ink.left) / screen.density;
    const to = left + (x + ink.right) / screen.density;
    if (from < -1 || to > screen.width + 1) {
      add('off the screen', `${Math.round(from)} to ${Math.round(to)}`);
    }
  }
  return faults;
}
