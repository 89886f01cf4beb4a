// The app by ear: a journey goes from stop to stop with a screen reader, and acts on what is said.
import { LED_ON_MS } from '../reader/ears';
import { hear, say, stopsIn } from '../reader/reader';
import type { ViewNode } from '../tree';
import type { Words } from './page';
import { until, wait } from './patience';
import { type Screen, says } from './screen';
import { dialogWindow, type Seen } from './systemWindows';
import { webPage } from './webPage';

interface Stop {
  words: string;
  /** The app's own view; of what stands on a web page, the page's. */
  node?: ViewNode;
  /** On a web page or in the system's dialog. */
  outside?: Seen;
  canBePressed: boolean;
}

const wordsOf = ({ props, children }: Seen): string => {
  const name = props.accessibilityLabel ?? children[0]?.props.text;
  return [name, props.role].filter(Boolean).join(', ');
};
const outsideStops = ({ children }: { children: Seen[] }, node?: ViewNode): Stop[] =>
  children.map((outside) => {
    const canBePressed = outside.press !== undefined;
    return { words: wordsOf(outside), node, outside, canBePressed };
  });

export class ByEar {
  /** The words that were read last outside of the app. */
  private outside?: string;

  constructor(private readonly screen: Screen) {}

  private stops(): Stop[] {
    const { phone } = this.screen;
    if (phone.alert) return outsideStops(dialogWindow(phone.alert));
    return stopsIn(hear(phone)).flatMap((heard) => {
      const { node, told } = heard;
      if (told.role === 'webview') return outsideStops(webPage(phone), node);
      return [{ words: say(heard), node, canBePressed: told.isPressable && !told.isDisabled }];
    });
  }

  /** All stops: first the one after the reader's place, last the place itself. */
  private onward(): Stop[] {
    const stops = this.stops();
    const place = this.screen.phone.ears.place()?.node.tag;
    const at = stops.findIndex(({ words, node, outside }) =>
      outside ? words === this.outside : node?.tag === place,
    );
    return [...stops.slice(at + 1), ...stops.slice(0, at + 1)];
  }

  private async goTo({ words, node, outside }: Stop): Promise<void> {
    const { phone } = this.screen;
    // Who goes on notices that the place is gone.
    if (!phone.ears.place()) await wait(LED_ON_MS * 1.1);
    this.screen.watch();
    this.outside = outside && words;
    if (!node) return;
    phone.ears.moveTo(node);
    await phone.bringIntoView(node);
  }

  private async reach(words: Words, toPress = false): Promise<Stop> {
    const stop = await until(() => {
      const stops = this.onward();
      const found = stops.find((one) => says(one.words, words) && (one.canBePressed || !toPress));
      if (found) return found;
      throw new Error(`"${words}" is not read in:\n${stops.map((one) => one.words).join('\n')}`);
    });
    await this.goTo(stop);
    return stop;
  }

  /** One swipe on: what is read there. */
  async next(): Promise<string> {
    const [stop] = this.onward();
    if (!stop) throw new Error('Nothing can be read');
    await this.goTo(stop);
    return stop.words;
  }

  /** Swipes on, past the end to the top, until these words are read; answers with all that is. */
  find = async (words: Words): Promise<string> => (await this.reach(words)).words;

  /** Finds what can be pressed by these words, and taps twice. */
  async press(words: Words): Promise<void> {
    const { phone } = this.screen;
    const { node, outside, words: read } = await this.reach(words, true);
    await phone.ears.press(read, node, outside?.press);
    await phone.settle();
  }

  async write(field: Words, text: string): Promise<void> {
    await this.press(field);
    await this.screen.phone.type(this.screen.focusedField(), text);
  }

  /** What is read at the reader's place; nothing when the place is gone. */
  get place(): string {
    const place = this.screen.phone.ears.place();
    return place ? say(place) : '';
  }

  /** All that was said since the last press without a swipe. */
  get heard(): string[] {
    const { alert, ears } = this.screen.phone;
    return alert ? [...ears.heard(), alert.title, alert.message] : ears.heard();
  }

  /** Waits until these words are said without a swipe. */
  hears = (words: Words) =>
    until(() => {
      if (this.heard.some((one) => says(one, words))) return;
      throw new Error(`"${words}" is not said. Heard: ${this.heard.join(' | ') || 'nothing'}`);
    });
}
