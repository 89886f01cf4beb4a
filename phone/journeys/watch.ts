// What nobody hears of by itself, looked for on every screen on which a journey presses something.
import { faultsIn } from '../looks/faults';
import type { Phone } from '../phone';
import { unheard } from '../reader/reader';

type Kind =
  ReturnType<typeof faultsIn>[number]['kind'] | ReturnType<typeof unheard>[number]['kind'];

const WATCHED: Record<Kind, boolean> = {
  'cut letters': true,
  'lost words': true,
  'torn word': true,
  'squeezed text': true,
  'off the screen': false,
  'unheard news': true,
  'unheard name': true,
};

export function complaintsOf(phone: Phone): string[] {
  const { tree, frames } = phone.fabric;
  if (!tree || !Object.values(WATCHED).includes(true)) return [];
  const drawn = faultsIn(tree, frames).map(({ kind, text, more }) => ({ kind, words: text, more }));
  const told = unheard(phone).map(({ kind, words, path }) => ({ kind, words, more: path }));
  return [...drawn, ...told]
    .filter(({ kind }) => WATCHED[kind])
    .map(({ kind, words, more }) => `${kind}: "${words}" (${more})`);
}
