// The native driver of animations: a graph of nodes that ends in view props, and clocks that move its
// values (NativeAnimatedNodesManager.kt). Only the end of an animation matters here, so values jump
// there once its time is over.
import type { Phone } from '../phone';
import type { ViewProps } from '../tree';

const SPRING_MS = 400;
const FRAME_MS = 1000 / 60;

/**
 * One shape for all kinds of nodes; `type` decides which fields are read. An interpolation's
 * ranges aren't listed here: `numberOf` casts its config to `Range`.
 */
interface Config {
  type: string;
  value?: number;
  offset?: number;
  /** Of "addition" and the like. */
  input?: number[];
  /**
   * Maps a prop's name to the tag of the node that gives its value, not to the value itself.
   */
  style?: Record<string, number>;
  props?: Record<string, number>;
  transforms?: { property: string; type: 'animated' | 'static'; nodeTag: number; value: unknown }[];
}

interface Range {
  inputRange: number[];
  outputRange: (number | string)[];
  extrapolateLeft?: string;
  extrapolateRight?: string;
}

interface Animation {
  type: string;
  toValue?: number;
  frames?: number[];
  /** -1: without an end. */
  iterations?: number;
}

interface AnimatedNode {
  config: Config;
  value: number;
  offset: number;
  parents: number[];
  view?: number;
  isHeard?: boolean;
}

interface EventMapping {
  nativeEventPath: string[];
  animatedValueTag: number;
}

/**
 * A new object for each call, which isn't stored in `nodes`: what is written to it is lost, and
 * reading it gives 0.
 */
const nothing = (): AnimatedNode => ({
  config: { type: 'value' },
  value: 0,
  offset: 0,
  parents: [],
});

const SUMS: Record<string, (a: number, b: number) => number> = {
  addition: (a, b) => a + b,
  subtraction: (a, b) => a - b,
  multiplication: (a, b) => a * b,
  division: (a, b) => a / b,
};

/**
 * Keeps its state in `nodes`, `running` and `events`. Values are pulled, not pushed: a derived
 * node stores no result, and each read works it out anew from the `value` nodes on which it rests.
 */
export function createAnimated(phone: Phone) {
  const { report, emit, fabric } = phone;
  const nodes = new Map<number, AnimatedNode>();
  // By the animation's id, not the node's tag. An entry without a timer runs until `stopAnimation`
  // or `stop`.
  const running = new Map<
    number,
    { timer?: NodeJS.Timeout; finish: (finished: boolean) => void }
  >();
  let events: { view: number; event: string; mapping: EventMapping }[] = [];

  /** The phone ends the app over a node that it does not know. */
  function need(tag: number): AnimatedNode {
    const node = nodes.get(tag);
    if (node) return node;
    report('animation', `Animated node with tag [${tag}] does not exist`);
    return nothing();
  }
  const nodeOf = (tag: number) => nodes.get(tag) ?? nothing();

  // Works back through the graph: an interpolation asks its first parent, a sum the tags in its
  // `input`. The offset is added here, so `value` alone isn't what a view shows.
  function numberOf(tag: number): number | string {
    const { config, value, offset, parents } = nodeOf(tag);
    if (config.type === 'value') return value + offset;
    if (config.type === 'interpolation') {
      return interpolate(config as unknown as Range, Number(numberOf(parents[0]!)));
    }
    const sum = SUMS[config.type];
    if (sum && config.input) return config.input.map((one) => Number(numberOf(one))).reduce(sum);
    report('missing in the phone', `animated node "${config.type}"`);
    return 0;
  }

  function styleOf(tag: number): ViewProps {
    const { style = {}, transforms } = nodeOf(tag).config;
    if (transforms) {
      const steps = transforms.map(({ property, type, nodeTag, value }) => ({
        [property]: type === 'animated' ? numberOf(nodeTag) : value,
      }));
      return { transform: steps };
    }
    return valuesOf(style);
  }

  // Calls `styleOf`, which can call back here, so nested styles end up flat in one object; of two
  // equal names the later one wins.
  function valuesOf(inputs: Record<string, number>): ViewProps {
    const props: ViewProps = {};
    for (const [name, input] of Object.entries(inputs)) {
      const { type } = nodeOf(input).config;
      if (type === 'style' || type === 'transform') Object.assign(props, styleOf(input));
      else if (type !== 'object') props[name] = numberOf(input);
    }
    return props;
  }

  function update() {
    for (const { config, view } of nodes.values()) {
      if (config.props && view && fabric.find(view)) {
        fabric.stateOf(view).animated = valuesOf(config.props);
      }
    }
  }

  function changed(tag: number) {
    const { isHeard, offset } = nodeOf(tag);
    if (isHeard) emit('onAnimatedValueUpdate', { tag, value: numberOf(tag), offset });
    update();
  }

  const module = {
    addListener() {},
    removeListeners() {},
    startOperationBatch() {},
    finishOperationBatch: update,
    createAnimatedNode(tag: number, config: Config) {
      const { value = 0, offset = 0 } = config;
      nodes.set(tag, { config, value, offset, parents: [] });
    },
    updateAnimatedNodeConfig(tag: number, config: Config) {
      need(tag).config = config;
    },
    getValue: (tag: number, callback: (value: unknown) => void) => callback(numberOf(tag)),
    startListeningToAnimatedNodeValue(tag: number) {
      need(tag).isHeard = true;
    },
    stopListeningToAnimatedNodeValue(tag: number) {
      need(tag).isHeard = false;
    },
    // The link is kept on the child only; `need(parent)` is there for its report. The first parent
    // connected is the one that an interpolation reads.
    connectAnimatedNodes(parent: number, child: number) {
      need(parent);
      need(child).parents.push(parent);
    },
    disconnectAnimatedNodes(parent: number, child: number) {
      const node = nodes.get(child);
      if (node) node.parents = node.parents.filter((one) => one !== parent);
    },
    connectAnimatedNodeToView(tag: number, view: number) {
      need(tag).view = view;
    },
    connectAnimatedNodeToShadowNodeFamily() {},
    disconnectAnimatedNodeFromView(tag: number) {
      delete nodes.get(tag)?.view;
    },
    restoreDefaultValues() {},
    dropAnimatedNode: (tag: number) => void nodes.delete(tag),
    startAnimatingNode(
      id: number,
      tag: number,
      { type, toValue, frames = [], iterations = 1 }: Animation,
      done: (end: object) => void,
    ) {
      const node = need(tag);
      // The timer and the entry go before `done` is called, so a later stop with this id finds
      // nothing to end again. When stopped early, the node keeps the value it has.
      const finish = (finished: boolean) => {
        clearTimeout(running.get(id)?.timer);
        running.delete(id);
        if (finished) node.value = toValue ?? node.value;
        changed(tag);
        done({ finished, value: node.value, offset: node.offset });
      };
      // 30 frames with two iterations take 30 × 16.67 × 2, about 1000 ms. Fewer than two frames
      // take no time, yet the timer still puts the end after this call has returned.
      const once = type !== 'frames' ? SPRING_MS : frames.length < 2 ? 0 : frames.length * FRAME_MS;
      const timer =
        iterations < 0 ? undefined : setTimeout(finish, once * Math.max(1, iterations), true);
      running.set(id, { timer, finish });
    },
    stopAnimation: (id: number) => running.get(id)?.finish(false),
    setAnimatedNodeValue(tag: number, value: number) {
      need(tag).value = value;
      changed(tag);
    },
    setAnimatedNodeOffset(tag: number, offset: number) {
      need(tag).offset = offset;
      update();
    },
    // The sum stays the same, so the views need no update: value 3 and offset 5 become 8 and 0,
    // while `extractAnimatedNodeOffset` makes them 0 and 8.
    flattenAnimatedNodeOffset(tag: number) {
      const node = need(tag);
      node.value += node.offset;
      node.offset = 0;
    },
    extractAnimatedNodeOffset(tag: number) {
      const node = need(tag);
      node.offset += node.value;
      node.value = 0;
    },
    addAnimatedEventToView: (view: number, event: string, mapping: EventMapping) =>
      void events.push({ view, event, mapping }),
    removeAnimatedEventFromView(view: number, event: string, tag: number) {
      events = events.filter(
        (one) => one.view !== view || one.event !== event || one.mapping.animatedValueTag !== tag,
      );
    },
  };

  return {
    module,
    /** An event of a view that moves values without asking JavaScript. */
    moveBy(view: number, name: string, payload: object) {
      for (const { view: source, event, mapping } of events) {
        // A mapping for `onScroll` answers to the name `topScroll`.
        if (source !== view || event.replace(/^on/, 'top') !== name) continue;
        // The path `['contentOffset', 'y']` finds 12 in `{ contentOffset: { y: 12 } }`; a missing
        // step gives undefined, and the event then moves nothing.
        const value = mapping.nativeEventPath.reduce<unknown>(
          (inner, key) => (inner as Record<string, unknown> | undefined)?.[key],
          payload,
        );
        if (typeof value === 'number') module.setAnimatedNodeValue(mapping.animatedValueTag, value);
      }
    },
    stop() {
      for (const { timer } of running.values()) clearTimeout(timer);
      running.clear();
    },
  };
}

function interpolate(range: Range, value: number): number | string {
  const { inputRange, outputRange, extrapolateLeft, extrapolateRight } = range;
  const last = inputRange.length - 1;
  let at = 0;
  // Stops at the last pair of points, so a value past the end uses that pair: for 0, 1, 2 and a
  // value of 5, `at` is 1 and `part` is 4, which goes on along the line unless it is clamped.
  while (at < last - 1 && value > inputRange[at + 1]!) at++;
  const [from, to] = [inputRange[at]!, inputRange[at + 1]!];
  let part = to === from ? 0 : (value - from) / (to - from);
  if (part < 0 && extrapolateLeft === 'clamp') part = 0;
  if (part > 1 && extrapolateRight === 'clamp') part = 1;
  const [low, high] = [outputRange[at]!, outputRange[at + 1]!];
  if (typeof low === 'number') return low + (Number(high) - low) * part;
  // Texts such as "0deg": each number in them moves by itself.
  const ends = String(high).match(/-?[\d.]+/g) ?? [];
  // Halfway from `0deg` to `90deg` gives `45deg`. Numbers are paired by their order; one without a
  // partner keeps its value, and the words around them come from the lower text.
  return low.replace(/-?[\d.]+/g, (digits) => {
    const end = Number(ends.shift() ?? digits);
    return String(Number(digits) + (end - Number(digits)) * part);
  });
}
