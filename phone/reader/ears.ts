// Where TalkBack stands, and what it says by itself. Rules from its published source:
// InputFocusInterpreter, FocusProcessorForScreenStateChange.
import type { Phone } from '../phone';
import type { ViewNode } from '../tree';
import { type Heard, isLive } from './accessibilityTree';
import { hear, say, stopsIn } from './reader';

/** What changes within this time is heard together. */
const PAUSE_MS = 50;
/** By then the app has led on who pressed what is gone. */
export const LED_ON_MS = 1000;

const everything = (heard: Heard): Heard[] => [heard, ...heard.children.flatMap(everything)];

export function createEars(phone: Phone) {
  const { fabric, settings, announcements } = phone;
  /** The view that was read last, by window: it counts again when the one above is closed. */
  const places = new Map<number, number>();
  /** The words of each live region. */
  const news = new Map<number, string>();
  let topmost: number | undefined;
  let pressed: { words: string; said: number } | undefined;
  let goneAt: number | undefined;
  let timer: NodeJS.Timeout | undefined;

  const window = () => phone.windows().at(-1)?.tag ?? 0;

  /** The stop that is read now; none when it is gone. */
  function place(stops = stopsIn(hear(phone))): Heard | undefined {
    // A new window is read from its beginning.
    if (!places.has(window()) && stops[0]) places.set(window(), stops[0].node.tag);
    const here = stops.find(({ node }) => node.tag === places.get(window()));
    goneAt = here ? undefined : (goneAt ?? phone.now());
    return here;
  }

  function moveTo({ tag }: ViewNode) {
    topmost = window();
    places.set(topmost, tag);
  }

  const heard = () => announcements.slice(pressed?.said);

  function listen() {
    timer = undefined;
    if (!fabric.tree) return;
    const tree = hear(phone);
    const here = place(stopsIn(tree));
    if (here && topmost !== window()) {
      topmost = window();
      announcements.push(say(here));
    }
    for (const region of everything(tree)) {
      const { tag } = region.view.node;
      // A link in a text is no region of its own.
      if (!isLive(region.view.props) || region.node.tag !== tag) continue;
      const words = say(region, true);
      if (words && words !== news.get(tag)) announcements.push(words);
      news.set(tag, words);
    }
  }
  if (settings.screenReader) {
    fabric.onCommit(() => {
      timer ??= setTimeout(listen, PAUSE_MS);
    });
  }

  return {
    place,
    moveTo,
    /** The app leads to a view, or a field in it takes the keyboard. */
    leadTo(tag: number) {
      if (!settings.screenReader) return;
      const stops = stopsIn(hear(phone));
      const stop =
        stops.find((one) => one.node.tag === tag) ??
        // To a plain box only who stands nowhere is led.
        (place(stops) ? undefined : stops.find((one) => fabric.isWithin(one.node, { tag })));
      if (!stop || stop.node.tag === places.get(window())) return;
      moveTo(stop.node);
      announcements.push(say(stop));
    },
    /** Two taps, wherever on the glass; `outside`: what they do in a dialog or on a web page. */
    async press(words: string, node: ViewNode | undefined, outside?: () => unknown) {
      pressed = { words, said: announcements.length };
      phone.touched.at = phone.now();
      if (outside || !node) return outside?.();
      const takesClicks = node.props.focusable === true || node.viewName === 'RCTVirtualText';
      return takesClicks
        ? fabric.dispatch(node.tag, 'topClick', {}, 'discrete')
        : phone.press(node);
    },
    /** All that was said since the last press. */
    heard,
    /** The press after which the place was gone for good. */
    lostAfter(): string[] {
      if (!pressed || phone.alert || place() || phone.now() - goneAt! < LED_ON_MS) return [];
      // What has come to lie over it may tell itself: it is read from its beginning.
      const isCovered = fabric.find(places.get(window())) !== undefined;
      return isCovered && heard().length > 0 ? [] : [pressed.words];
    },
    stop: () => clearTimeout(timer),
  };
}
