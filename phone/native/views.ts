// What the phone's views do by themselves: load pictures, take text, scroll, show windows.
import type { Phone, ViewBehaviour } from '../phone';
import { isFlattened } from '../reader/androidViews';
import type { Frame, Point, ViewNode } from '../tree';
import type { Layout, LiveNode } from './fabric';
import { messageOf } from './values';

const CORE = `RootView RCTView RCTText RCTVirtualText RCTRawText RCTSelectableText RCTImageView
  RCTTextInlineImage RCTScrollView AndroidHorizontalScrollView AndroidHorizontalScrollContentView
  RCTScrollContentView AndroidTextInput AndroidSwitch AndroidSwipeRefreshLayout AndroidProgressBar
  AndroidDrawerLayout RCTModalHostView RCTSafeAreaView LayoutConformance UnimplementedNativeView
  VirtualView VirtualViewExperimental RNCSafeAreaProvider RNCSafeAreaView RNCWebView
  RNSentryOnDrawReporter RNSentryReplayMask RNSentryReplayUnmask RNGoogleSigninButton`;
const SVG = `SvgView Circle ClipPath Defs Ellipse FeBlend FeColorMatrix FeComposite FeFlood FeGaussianBlur
  FeMerge FeOffset Filter ForeignObject Group Image Line LinearGradient Marker Mask Path Pattern
  RadialGradient Rect Symbol TSpan Text TextPath Use SvgViewAndroid`;

/** Views that the phone's build has, but for those of Expo's modules. */
export const KNOWN_VIEWS = [
  ...CORE.split(/\s+/),
  ...SVG.split(/\s+/).map((name) => `RNSVG${name}`),
];

/** What Android has in a list's content, and where there. */
function* rowsIn(
  content: ViewNode,
  frames: ReadonlyMap<number, Frame>,
  from = 0,
): Generator<{ tag: number; top: number; bottom: number }> {
  for (const child of content.children) {
    const { y, height } = frames.get(child.tag) ?? { y: 0, height: 0 };
    const top = from + y;
    if (isFlattened(child)) yield* rowsIn(child, frames, top);
    else yield { tag: child.tag, top, bottom: top + height };
  }
}

const KEYBOARD_HEIGHT = 280;
const NO_SIZE = { width: 0, height: 0 };

export function createViews(phone: Phone) {
  const { fabric, report, settings, emit, runtime, web, animated } = phone;
  const { dispatch, stateOf } = fabric;

  const behaviour: ViewBehaviour = {
    focused: null,
    keyboard: false,
    keyboardTop: settings.height,
    focus,
    blur,
    hideKeyboard: () => showKeyboard(false),
    scrollTo,
    scrollPayload,
  };

  function loadPicture({ tag, props }: LiveNode) {
    const [source] = [props.source ?? props.src].flat() as { uri?: string }[];
    const uri = source?.uri;
    const state = stateOf(tag);
    if (!uri || state.uri === uri) return;
    state.uri = uri;
    if (!/^(https?|data|file|content):/.test(uri)) return; // Carried inside the app.
    const tell = (type: string, payload?: object) => {
      // Of a picture whose place another one has taken meanwhile nothing is told.
      if (props.shouldNotifyLoadEvents && state.uri === uri) dispatch(tag, type, payload);
    };
    tell('topLoadStart');
    phone.pictures
      .load(uri)
      .then(
        ({ width, height }) => tell('topLoad', { source: { uri, width, height } }),
        (error) => {
          const message = messageOf(error);
          report('picture', `${uri.slice(0, 200)}: ${message}`, { within: fabric.pathOf(tag) });
          tell('topError', { error: message });
        },
      )
      .finally(() => tell('topLoadEnd'));
  }

  function focus(tag: number) {
    if (!fabric.find(tag)) return;
    const old = phone.focused;
    if (old !== tag) {
      if (old) leave(old);
      phone.focused = tag;
      dispatch(tag, 'topFocus', {}, 'discrete');
      phone.ears.leadTo(tag);
    }
    showKeyboard(true);
  }

  function blur(tag: number) {
    if (phone.focused !== tag) return;
    leave(tag);
    showKeyboard(false);
  }

  function leave(tag: number) {
    phone.focused = null;
    dispatch(tag, 'topBlur', {}, 'discrete');
    dispatch(tag, 'topEndEditing', { text: stateOf(tag).text ?? '' }, 'discrete');
  }

  function showKeyboard(shown: boolean) {
    if (phone.keyboard === shown) return;
    phone.keyboard = shown;
    const { width, height: bottom } = settings;
    const height = shown ? KEYBOARD_HEIGHT : 0;
    phone.keyboardTop = bottom - height;
    const endCoordinates = { screenX: 0, screenY: phone.keyboardTop, width, height };
    const name = shown ? 'keyboardDidShow' : 'keyboardDidHide';
    emit(name, { easing: 'keyboard', duration: 0, endCoordinates });
  }

  function scrollPayload(tag: number) {
    const content = fabric.find(tag)?.children[0];
    const frame = fabric.frames.get(tag) ?? NO_SIZE;
    const size = (content && fabric.frames.get(content.tag)) ?? NO_SIZE;
    return {
      contentInset: { top: 0, bottom: 0, left: 0, right: 0 },
      contentOffset: stateOf(tag).offset ?? { x: 0, y: 0 },
      contentSize: { width: size.width, height: size.height },
      layoutMeasurement: { width: frame.width, height: frame.height },
      zoomScale: 1,
      velocity: { x: 0, y: 0 },
      responderIgnoreScroll: true,
    };
  }

  function scrollTo(tag: number, { x, y }: Partial<Point>) {
    const { contentSize, layoutMeasurement, contentOffset } = scrollPayload(tag);
    const within = (value: number, size: number, frame: number) =>
      Math.max(0, Math.min(value, size - frame));
    const next = {
      x: within(x ?? contentOffset.x, contentSize.width, layoutMeasurement.width),
      y: within(y ?? contentOffset.y, contentSize.height, layoutMeasurement.height),
    };
    if (next.x === contentOffset.x && next.y === contentOffset.y) return;
    const state = stateOf(tag);
    state.offset = next;
    fabric.moved();
    // What comes too soon after the last report is never told (ReactScrollViewHelper.kt).
    const throttle = Number(fabric.find(tag)?.props.scrollEventThrottle ?? 0);
    if (throttle >= Math.max(17, phone.now() - (state.toldAt ?? Number.NEGATIVE_INFINITY))) return;
    state.toldAt = phone.now();
    const payload = scrollPayload(tag);
    dispatch(tag, 'topScroll', payload, 'continuous');
    animated.moveBy(tag, 'topScroll', payload);
  }

  /** A list that is told to keeps what is read where it is (MaintainVisibleScrollPositionHelper.kt). */
  function keepPlace(list: LiveNode, { frames, before }: Layout) {
    const { minIndexForVisible = 0, autoscrollToTopThreshold = -1 } = list.props
      .maintainVisibleContentPosition as Record<string, number>;
    const { y } = stateOf(list.tag).offset ?? { y: 0 };
    const old = before.views.get(list.tag)?.children[0];
    const rows = old ? [...rowsIn(old, before.frames)].slice(minIndexForVisible) : [];
    const anchor = rows.find(({ bottom }) => bottom > y) ?? rows.at(-1);
    const now = list.children[0] && [...rowsIn(list.children[0], frames)];
    const place = now?.find(({ tag }) => tag === anchor?.tag);
    if (!anchor || !place || anchor.top === place.top) return;
    scrollTo(list.tag, { y: y <= autoscrollToTopThreshold ? 0 : y + place.top - anchor.top });
  }

  /** From right to left a row begins at its far end, and what is added keeps that end's distance. */
  function keepFarEnd({ tag, children }: LiveNode, { frames, before }: Layout) {
    const content = children[0]?.tag ?? 0;
    const width = frames.get(content)?.width ?? 0;
    const old = before.frames.get(content)?.width ?? 0;
    if (width === old) return;
    const room = frames.get(tag)?.width ?? 0;
    const state = stateOf(tag);
    const fromEnd = state.offset ? Math.max(0, old - room) - state.offset.x : 0;
    state.offset = { x: Math.max(0, Math.max(0, width - room) - fromEnd), y: 0 };
    fabric.moved();
  }

  /** A value that the app gives with the count of the last event that it has seen. */
  function takeText({ tag, props }: LiveNode) {
    const state = stateOf(tag);
    const { text, mostRecentEventCount = 0 } = props;
    if (text === undefined || text === state.given) return;
    state.given = text;
    if (mostRecentEventCount >= (state.eventCount ?? 0)) state.text = text;
  }

  const mounted: Record<string, (node: LiveNode) => void> = {
    RNCSafeAreaProvider({ tag }) {
      const { width, height, insets } = settings;
      dispatch(tag, 'topInsetsChange', { insets, frame: { x: 0, y: 0, width, height } });
    },
    RCTModalHostView({ tag }) {
      dispatch(tag, 'topShow');
      // The new window takes the keyboard away, while the field below stays the chosen one.
      showKeyboard(false);
    },
    AndroidTextInput({ tag, props }) {
      stateOf(tag).text = props.text ?? props.defaultValue ?? '';
      if (props.autoFocus) runtime.later(() => focus(tag));
    },
    RNCWebView: web.open,
    ViewManagerAdapter_ExpoVideo_SurfaceVideoView: ({ tag }) =>
      dispatch(tag, 'topFirstFrameRender'),
  };

  const laidOut: Record<string, (node: LiveNode, layout: Layout) => void> = {
    RCTImageView: loadPicture,
    AndroidTextInput: takeText,
    RNCWebView: web.changed,
    RCTScrollView(node, layout) {
      if (node.props.maintainVisibleContentPosition) keepPlace(node, layout);
      // What has become shorter is not scrolled past its end.
      scrollTo(node.tag, {});
    },
    AndroidHorizontalScrollView(node, layout) {
      if (phone.rtl) keepFarEnd(node, layout);
      else scrollTo(node.tag, {});
    },
  };

  return {
    behaviour,
    onMount: (node: LiveNode) => mounted[node.viewName]?.(node),
    onUnmount({ tag, viewName }: LiveNode) {
      if (viewName === 'RNCWebView') web.close(tag);
      if (phone.focused !== tag) return;
      phone.focused = null;
      showKeyboard(false);
    },
    onLaidOut(layout: Layout) {
      for (const tag of layout.frames.keys()) {
        const node = fabric.find(tag);
        if (node) laidOut[node.viewName]?.(node, layout);
      }
    },
    onCommand({ tag, viewName }: LiveNode, name: string, args: unknown[]) {
      const state = stateOf(tag);
      const scrolled = (to: Partial<Point>) => {
        scrollTo(tag, to);
        dispatch(tag, 'topMomentumScrollEnd', scrollPayload(tag));
      };
      switch (name) {
        case 'focus':
        case 'focusTextInput':
          return focus(tag);
        case 'blur':
        case 'blurTextInput':
          return blur(tag);
        case 'setTextAndSelection': {
          const [eventCount, text] = args as [number, string | null];
          if (eventCount >= (state.eventCount ?? 0) && text !== null) state.text = text;
          return undefined;
        }
        case 'scrollTo':
          return scrolled({ x: Number(args[0]), y: Number(args[1]) });
        case 'scrollToEnd': {
          const { width, height } = scrollPayload(tag).contentSize;
          return scrolled({ x: width, y: height });
        }
        case 'setNativeValue':
        case 'setNativeRefreshing':
          state.value = args[0];
          return undefined;
        case 'flashScrollIndicators':
        case 'hotspotUpdate':
        case 'setPressed':
          return undefined;
        default:
          if (viewName === 'RNCWebView') web.command(tag, name);
          else report('missing in the phone', `${viewName}.${name}`);
          return undefined;
      }
    },
  };
}
