// What nobody hears of by itself, looked for on every screen on which a journey presses something.
import { faultsIn } from '../looks/faults';
import type { Phone } from '../phone';
import { unheard } from '../reader/reader';

type Kind =
  | 'lost place'
  | ReturnType<typeof faultsIn>[number]['kind']
  | ReturnType<typeof unheard>[number]['kind'];

const WATCHED: Record<Kind, boolean> = {
  'cut letters': true,
  'lost words': true,
  'torn word': true,
  'squeezed text': true,
  'off the screen': false,
  'unheard news': true,
  'unheard name': true,
  // A press took its own button away, and nothing led the screen reader on.
  'lost place': true,
};

export function complaintsOf(phone: Phone): string[] {
  const { tree, frames } = phone.fabric;
  if (!tree || !Object.values(WATCHED).includes(true)) return [];
  const drawn = faultsIn(tree, frames).map(({ kind, text, more }) => ({ kind, words: text, more }));
  const told = unheard(phone).map(({ kind, words, path }) => ({ kind, words, more: path }));
  const lost = phone.ears.lostAfter().map((words) => ({
    kind: 'lost place' as const,
    words,
    more: 'after this press the next swipe begins at the top',
  }));
  return [...drawn, ...told, ...lost]
    .filter(({ kind }) => WATCHED[kind])
    .map(({ kind, words, more }) => `${kind}: "${words}" (${more})`);
}
