// A person's eyes and hands: what is on the screen, and how it is touched.
import { sizesOf } from './native/coreModules';
import type { LiveNode } from './native/fabric';
import type { AppState, Hands, Phone, PushMessage, Wanted } from './phone';
import type { Frame, Point, ViewNode } from './tree';

/** How long a finger rests on the glass. */
const TOUCH_MS = 70;
/** Between two touches that count as one double tap. */
const DOUBLE_TAP_MS = 80;
/** From here on two touches of one spot are two presses. */
const TWO_PRESSES_MS = 420;
const ONE_SPOT = 40;
const FRAME_MS = 16;

const wait = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));

const isHidden = ({ props }: ViewNode) =>
  props.display === 'none' || props.importantForAccessibility === 'no-hide-descendants';
const isWindow = ({ viewName }: ViewNode) => viewName === 'RCTModalHostView';
const isField = ({ viewName }: ViewNode) => viewName === 'AndroidTextInput';
const isList = ({ viewName }: ViewNode) => viewName === 'RCTScrollView';
const isSideways = ({ viewName }: ViewNode) => viewName === 'AndroidHorizontalScrollView';
const isView = (wanted: Wanted): wanted is ViewNode =>
  typeof wanted === 'object' && 'tag' in wanted;

function textOf(node: ViewNode | undefined): string {
  if (node?.viewName === 'RCTRawText') return node.props.text ?? '';
  return node?.children.map(textOf).join('') ?? '';
}

/** React's own record of a view or component. */
interface Fiber {
  return: Fiber | null;
  stateNode: {
    _keyboardIsDismissible?: () => boolean;
    props?: { keyboardShouldPersistTaps?: unknown };
  } | null;
}

export function createHands(phone: Phone): Hands {
  const { fabric, settings, runtime, report, now } = phone;
  const { stateOf, placeOf, pathOf, parentOf, isWithin, dispatch } = fabric;

  function windows(): LiveNode[] {
    const found: LiveNode[] = [];
    const look = (node: LiveNode) => {
      if (node.props.display === 'none') return;
      if (node === fabric.tree || isWindow(node)) found.push(node);
      node.children.forEach(look);
    };
    if (fabric.tree) look(fabric.tree);
    return found;
  }
  const topWindow = () => windows().at(-1);

  /** What can be seen below a view: of the top window when none is given. */
  function all(test: (node: LiveNode) => boolean, from = topWindow()): LiveNode[] {
    const found: LiveNode[] = [];
    const look = (node: LiveNode) => {
      if (node !== from && (isHidden(node) || isWindow(node))) return;
      if (test(node)) found.push(node);
      node.children.forEach(look);
    };
    if (from) look(from);
    return found;
  }

  function findAll(wanted: Wanted): LiveNode[] {
    if (isView(wanted)) return [wanted];
    const says = (text: string | undefined) =>
      text !== undefined && (wanted instanceof RegExp ? wanted.test(text) : text === wanted);
    const named = all(
      ({ props }) =>
        says(props.testID) || says(props.accessibilityLabel) || says(props.placeholder),
    );
    return [...named, ...all((node) => node.viewName === 'RCTText' && says(textOf(node).trim()))];
  }
  const find = (wanted: Wanted) => findAll(wanted)[0];

  async function waitFor<T>(
    wanted: Wanted | (() => T),
    { timeout = 8000, what = String(wanted) } = {},
  ): Promise<LiveNode & NonNullable<T>> {
    const end = now() + timeout;
    for (;;) {
      const found = typeof wanted === 'function' ? wanted() : find(wanted);
      if (found) return found as LiveNode & NonNullable<T>;
      if (now() > end) throw new Error(`Not seen within ${timeout} ms: ${what}\n${screen()}`);
      await wait(20);
    }
  }

  async function settle(quiet = 150, most = 6000) {
    let last = now();
    const stop = fabric.onCommit(() => {
      last = now();
    });
    const end = now() + most;
    while (now() < end && (now() - last < quiet || !runtime.isIdle())) await wait(15);
    stop();
  }

  const around = (tag: number, test: (node: LiveNode) => boolean) => {
    let at = parentOf(tag);
    while (at && !test(at)) at = parentOf(at.tag);
    return at;
  };

  /** Scrolls the lists around a view until it stands in its window; the page below a sheet stays. */
  async function bringIntoView({ tag }: ViewNode, toMiddle = false) {
    for (let at = parentOf(tag); at && !isWindow(at); at = parentOf(at.tag)) {
      if (!isList(at) && !isSideways(at)) continue;
      const place = placeOf(tag);
      const frame = placeOf(at.tag);
      if (!place || !frame) continue;
      const [axis, size] = isSideways(at) ? (['x', 'width'] as const) : (['y', 'height'] as const);
      const isShown =
        place[axis] >= frame[axis] && place[axis] + place[size] <= frame[axis] + frame[size];
      if (isShown && !toMiddle) continue;
      const by = place[axis] + place[size] / 2 - (frame[axis] + frame[size] / 2);
      phone.scrollTo(at.tag, { [axis]: (stateOf(at.tag).offset?.[axis] ?? 0) + by });
      await settle(60);
    }
  }

  // ---- touches

  /** One finger on a view, from its coming down to its end. */
  function finger({ tag }: ViewNode, place: Frame) {
    const send = (type: string, { x, y }: Point, touches: boolean) => {
      phone.touched = { x, y, at: now() };
      const touch = {
        identifier: 0,
        pageX: x,
        pageY: y,
        screenX: x,
        screenY: y,
        locationX: x - place.x,
        locationY: y - place.y,
        timestamp: now(),
        target: tag,
        force: 0,
      };
      const event = { ...touch, changedTouches: [touch], touches: touches ? [touch] : [] };
      dispatch(tag, type, event, type === 'topTouchMove' ? 'continuous' : 'discrete');
    };
    return {
      down: (at: Point) => send('topTouchStart', at, true),
      move: (at: Point) => send('topTouchMove', at, true),
      up: (at: Point) => send('topTouchEnd', at, false),
    };
  }

  /**
   * With the keyboard open, a list that doesn't let presses through only closes it (ScrollView.js).
   * That also holds for a window that stands among the list's children.
   */
  function keyboardTakes({ instance }: LiveNode): boolean {
    if (!phone.focused) return false;
    for (let at = instance as Fiber | null | undefined; at; at = at.return) {
      const list = at.stateNode;
      const taps = list?.props?.keyboardShouldPersistTaps ?? 'never';
      if (list?._keyboardIsDismissible?.() && (taps === 'never' || taps === false)) return true;
    }
    return false;
  }

  /** Whoever means to press something else at the same spot takes their time. */
  async function endDoubleTap({ tag }: ViewNode) {
    const { touched } = phone;
    const place = placeOf(tag);
    if (!place) return;
    const x = place.x + place.width / 2 - touched.x;
    const y = place.y + place.height / 2 - touched.y;
    if (Math.hypot(x, y) < ONE_SPOT) await wait(touched.at + TWO_PRESSES_MS - now());
  }

  /** Touches a view at a place of the window, with what the view does by itself. */
  async function touch(target: LiveNode, at: Point, hold = 0) {
    const { tag, props, viewName } = target;
    const { down, up } = finger(target, placeOf(tag) ?? { ...at, width: 0, height: 0 });
    if (!isField(target) && keyboardTakes(target)) {
      report('press only closes the keyboard', pathOf(tag));
    }
    down(at);
    await wait(Math.max(TOUCH_MS, hold));
    up(at);
    if (isField(target) && props.editable !== false) phone.focus(tag);
    if (viewName === 'AndroidSwitch') {
      const state = stateOf(tag);
      state.value = !(state.value ?? props.on ?? props.value);
      dispatch(tag, 'topChange', { value: state.value }, 'discrete');
    }
  }

  /** Words within a text have no box: the phone finds them by the letter under the finger. */
  async function pressWords(node: LiveNode) {
    const text = around(node.tag, ({ viewName }) => viewName !== 'RCTVirtualText');
    if (text) await bringIntoView(text);
    const place = text && placeOf(text.tag);
    if (!place) throw new Error(`Has no place on the screen: ${pathOf(node.tag)}`);
    const { down, up } = finger(node, place);
    down(place);
    await wait(FRAME_MS);
    up(place);
    await settle();
    return node;
  }

  const press: Hands['press'] = async (wanted, { hold, at, double = false } = {}) => {
    const node = await waitFor(wanted);
    if (node.viewName === 'RCTVirtualText') return pressWords(node);
    await bringIntoView(node);
    if (!isField(node)) await endDoubleTap(node);
    const aim = () => {
      const place = placeOf(node.tag);
      if (!place) throw new Error(`Has no place on the screen: ${pathOf(node.tag)}`);
      const x = place.x + place.width * (at?.x ?? 0.5);
      const y = place.y + place.height * (at?.y ?? 0.5);
      const isOnGlass = x >= 0 && x < settings.width && y >= 0 && y < settings.height;
      const target = isOnGlass ? fabric.hit(x, y, topWindow()) : undefined;
      const isMet = target && (isWithin(target, node) || isWithin(node, target));
      return { x, y, target, met: isMet ? target : null };
    };
    let aimed = aim();
    if (!aimed.met) {
      // A bar may lie over the list's edge: a person scrolls on.
      await bringIntoView(node, true);
      aimed = aim();
    }
    const { x, y, target, met } = aimed;
    if (!met) {
      const other = target ? `${pathOf(target.tag)} "${textOf(target).slice(0, 60)}"` : 'nothing';
      const place = `${Math.round(x)},${Math.round(y)}`;
      throw new Error(`${pathOf(node.tag)} is covered at ${place} by ${other}`);
    }
    await touch(met, { x, y }, hold);
    if (double) {
      await wait(DOUBLE_TAP_MS);
      await tap(x, y);
    }
    await settle();
    return node;
  };

  async function tap(x: number, y: number) {
    const target = fabric.hit(x, y, topWindow());
    if (target) await touch(target, { x, y });
  }

  async function swipe(from: Point, to: Point) {
    const target = fabric.hit(from.x, from.y, topWindow());
    const place = target && placeOf(target.tag);
    if (!place) return;
    const { down, move, up } = finger(target, place);
    down(from);
    for (let part = 0.125; part <= 1; part += 0.125) {
      await wait(FRAME_MS);
      move({ x: from.x + (to.x - from.x) * part, y: from.y + (to.y - from.y) * part });
    }
    await wait(FRAME_MS);
    up(to);
    await settle();
  }

  /** The window stays as it is under the keyboard (WindowUtil.kt): what is in it has to give way. */
  async function checkRoom(field: LiveNode) {
    const { tag } = around(field.tag, isList) ?? field;
    const isCovered = () => {
      const place = placeOf(tag);
      return phone.keyboard && place && place.y + place.height > phone.keyboardTop + 1;
    };
    for (let patience = 8; patience > 0 && isCovered(); patience--) await settle(60);
    if (isCovered()) report('field under the keyboard', pathOf(field.tag));
  }

  const type: Hands['type'] = async (wanted, text, { submit = false } = {}) => {
    const node = await waitFor(wanted);
    const field = all(isField, node)[0];
    if (!field) throw new Error(`No field: ${pathOf(node.tag)}`);
    const { tag } = field;
    if (field.props.editable === false) throw new Error(`Can't be written into: ${pathOf(tag)}`);
    // Who is writing there already touches nothing.
    if (phone.focused !== tag) {
      await press(field);
      await checkRoom(field);
      if (keyboardTakes(field)) {
        report('press only closes the keyboard', `every one beside the field ${pathOf(tag)}`);
      }
    }
    const state = stateOf(tag);
    const { maxLength = Number.POSITIVE_INFINITY } = fabric.find(tag)?.props ?? {};
    const written = text.slice(0, Number(maxLength));
    const eventCount = (state.eventCount ?? 0) + 1;
    Object.assign(state, { text: written, eventCount });
    dispatch(tag, 'topChange', { text: written, eventCount }, 'discrete');
    const selection = { start: written.length, end: written.length };
    dispatch(tag, 'topSelectionChange', { selection });
    await settle(60);
    if (!submit) return;
    dispatch(tag, 'topSubmitEditing', { text: written }, 'discrete');
    if (field.props.submitBehavior !== 'submit' && !field.props.multiline) phone.blur(tag);
    await settle();
  };

  // ---- lists

  async function drag({ tag, props }: ViewNode, { x = 0, y = 0 }: Partial<Point>) {
    const offset = stateOf(tag).offset ?? { x: 0, y: 0 };
    const tell = (name: string) => dispatch(tag, name, phone.scrollPayload(tag));
    const page = Number(props.pagingEnabled ? placeOf(tag)?.width : props.snapToInterval);
    const whole = (value: number) => (x && page ? Math.round(value / page) * page : value);
    const { contentSize, layoutMeasurement } = phone.scrollPayload(tag);
    const furthest = Math.max(0, contentSize.height - layoutMeasurement.height);
    const rest = Math.max(0, Math.min(offset.y + y, furthest));
    tell('topScrollBeginDrag');
    phone.scrollTo(tag, { x: whole(offset.x + x / 2), y: (offset.y + rest) / 2 });
    tell('topScrollEndDrag');
    tell('topMomentumScrollBegin');
    // The fling goes on, and its end follows too soon for some lists to hear of it.
    phone.scrollTo(tag, { x: whole(offset.x + x), y: rest });
    tell('topMomentumScrollEnd');
    await settle();
  }

  const first = async (test: (node: LiveNode) => boolean, within: Wanted | null = null) =>
    all(test, within === null ? undefined : await waitFor(within))[0];

  const scroll: Hands['scroll'] = async (wanted, by) => {
    const list = await first(by.x ? isSideways : isList, wanted);
    if (!list) throw new Error('Nothing to scroll');
    await drag(list, by);
  };

  const refresh: Hands['refresh'] = async (wanted) => {
    const control = await first(({ viewName }) => viewName === 'AndroidSwipeRefreshLayout', wanted);
    if (!control) throw new Error('Nothing to pull');
    const list = await first(isList, control);
    const { y = 0 } = (list && stateOf(list.tag).offset) ?? {};
    if (list && y > 0) await drag(list, { y: -y });
    dispatch(control.tag, 'topRefresh');
    await settle();
  };

  // ---- the phone around the app

  async function back() {
    const top = topWindow();
    if (phone.keyboard) phone.hideKeyboard();
    else if (phone.alert) {
      if (phone.alert.cancelable) phone.alert.dismiss();
    } else if (top && isWindow(top)) dispatch(top.tag, 'topRequestClose', {}, 'discrete');
    else phone.emit('hardwareBackPress', { timeStamp: now() });
    await settle();
  }

  function turn(state: AppState) {
    if (phone.appState === state) return;
    phone.appState = state;
    runtime.pauseTimers(state !== 'active');
    phone.emit('appStateDidChange', { app_state: state });
    if (state !== 'active') return;
    phone.pendingAlert?.();
    phone.pendingAlert = undefined;
  }
  async function turnTo(state: AppState) {
    turn(state);
    await settle();
  }

  const elsewhere: Hands['elsewhere'] = async (work) => {
    turn('background');
    try {
      return await work();
    } finally {
      // What the other app hands back arrives before this one is active again.
      setTimeout(turn, 20, 'active');
    }
  };

  const push: Hands['push'] = async ({ data = {}, title, body }) => {
    const texts = Object.entries(data).map(([key, value]) => [key, String(value)]);
    const message: PushMessage = {
      messageId: `0:${phone.nextId()}`,
      data: Object.fromEntries(texts),
      sentTime: Date.now(),
      ...(title && { notification: { title, body, android: {} } }),
    };
    if (phone.appState === 'active') phone.emit('rnfb_messaging_message_received', message);
    else {
      const task = 'ReactNativeFirebaseMessagingHeadlessTask';
      const given = phone.values.toApp(message);
      runtime.pauseTimers(false);
      runtime.call('AppRegistry', 'startHeadlessTask', phone.nextId(), task, given);
      const { permissions } = phone.storage;
      const isAllowed = permissions.get('android.permission.POST_NOTIFICATIONS') === 'granted';
      if (title && isAllowed) phone.shade.push(message);
    }
    await settle();
  };

  async function resize(size: { width?: number; height?: number }) {
    Object.assign(settings, size);
    phone.emit('didUpdateDimensions', sizesOf(settings));
    fabric.relayout();
    const { width, height, insets } = settings;
    const frame = { x: 0, y: 0, width, height };
    const isProvider = ({ viewName }: LiveNode) => viewName === 'RNCSafeAreaProvider';
    for (const { tag } of all(isProvider, fabric.tree ?? undefined)) {
      dispatch(tag, 'topInsetsChange', { insets, frame });
    }
    await settle();
  }

  function screen(): string {
    const lines: string[] = [];
    const read = (node: LiveNode) => {
      const { props, viewName, tag } = node;
      if (isHidden(node)) return;
      if (viewName === 'RCTText') return void lines.push(textOf(node));
      const label = props.accessibilityLabel;
      if (isField(node)) {
        lines.push(`[field ${label ?? props.placeholder ?? ''}: ${stateOf(tag).text ?? ''}]`);
      } else if (label && !textOf(node)) lines.push(`<${label}>`);
      for (const child of node.children) if (!isWindow(child)) read(child);
    };
    const top = topWindow();
    if (top) read(top);
    return lines.filter(Boolean).join('\n') || '(nothing)';
  }

  return {
    find,
    findAll,
    waitFor,
    settle,
    press,
    tap,
    swipe,
    type,
    back,
    scroll,
    drag,
    bringIntoView,
    refresh,
    async answer(label) {
      if (!phone.alert) throw new Error('No alert is open');
      phone.alert.press(label);
      await settle();
    },
    async link(url) {
      phone.arrived.link = url;
      phone.emit('url', { url });
      await settle();
    },
    background: () => turnTo('background'),
    foreground: () => turnTo('active'),
    elsewhere,
    push,
    async pressNotification(message = phone.shade.at(-1)) {
      phone.shade = phone.shade.filter((one) => one !== message);
      phone.arrived.tap = true;
      phone.emit('rnfb_messaging_notification_opened', message);
      await turnTo('active');
    },
    resize,
    screen,
    textOf,
    windows,
  };
}
