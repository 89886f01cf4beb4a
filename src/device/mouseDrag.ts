/** Browser only. A mouse moves sideways lists as a finger does; touch does so by itself. */

/** In pixels; below it a press stays a click. */
const DRAG_SLOP = 6;
/** How far a thrown list goes on, as the time that its last speed lasts. */
const GLIDE_MS = 160;
/** A list that reaches its end before the target, or a browser that does not tell. */
const SETTLE_MS = 500;

type Drag = {
  list: HTMLElement;
  startX: number;
  startY: number;
  startOffset: number;
  lastX: number;
  lastTime: number;
  /** Pixels in a millisecond. */
  speed: number;
  moving: boolean;
  paged: boolean;
};

let drag: Drag | null = null;

function sidewaysListAt(target: EventTarget | null): HTMLElement | null {
  for (let node = target as HTMLElement | null; node; node = node.parentElement) {
    if (node.scrollWidth <= node.clientWidth + 1) continue;
    const { overflowX } = getComputedStyle(node);
    if (overflowX === 'auto' || overflowX === 'scroll') return node;
  }
  return null;
}

const takesText = (target: EventTarget | null) =>
  target instanceof Element && target.closest('input, textarea, [contenteditable="true"]') !== null;

function begin(event: PointerEvent): void {
  drag = null;
  if (event.pointerType !== 'mouse' || event.button !== 0 || takesText(event.target)) return;
  const list = sidewaysListAt(event.target);
  if (!list) return;
  drag = {
    list,
    startX: event.clientX,
    startY: event.clientY,
    startOffset: list.scrollLeft,
    lastX: event.clientX,
    lastTime: event.timeStamp,
    speed: 0,
    moving: false,
    paged: getComputedStyle(list).scrollSnapType !== 'none',
  };
}

function move(event: PointerEvent): void {
  if (!drag) return;
  const dx = event.clientX - drag.startX;
  if (!drag.moving) {
    if (Math.abs(event.clientY - drag.startY) > Math.max(DRAG_SLOP, Math.abs(dx))) drag = null;
    if (!drag || Math.abs(dx) <= DRAG_SLOP) return;
    drag.moving = true;
    // Snapping would pull the list back at every step.
    drag.list.style.scrollSnapType = 'none';
  }
  const elapsed = event.timeStamp - drag.lastTime;
  if (elapsed > 0) drag.speed = (event.clientX - drag.lastX) / elapsed;
  drag.lastX = event.clientX;
  drag.lastTime = event.timeStamp;
  drag.list.scrollLeft = drag.startOffset - dx;
}

function end(event: PointerEvent): void {
  const ended = drag;
  drag = null;
  if (!ended?.moving) return;
  const { list, startOffset } = ended;
  const rested = event.timeStamp - ended.lastTime > GLIDE_MS;
  let target = list.scrollLeft - (rested ? 0 : ended.speed * GLIDE_MS);
  if (ended.paged) {
    // A paged list goes one page at most, whatever the speed.
    const page = list.clientWidth;
    const step = Math.max(-1, Math.min(1, Math.round((target - startOffset) / page)));
    target = (Math.round(startOffset / page) + step) * page;
  }
  glide(list, target);
  swallowClick();
}

function glide(list: HTMLElement, target: number): void {
  // The toolkit's lists put a `scrollTo` of their own in the place of the browser's.
  list.scroll({ left: target, behavior: 'smooth' });
  // The steps of the drag itself end with such an event too, before the list has arrived.
  const arrive = () => {
    if (Math.abs(list.scrollLeft - target) <= 1) settle();
  };
  const settle = () => {
    clearTimeout(timer);
    list.removeEventListener('scrollend', arrive);
    if (drag?.list !== list || !drag.moving) list.style.scrollSnapType = '';
  };
  const timer = setTimeout(settle, SETTLE_MS);
  list.addEventListener('scrollend', arrive);
}

// The release of a drag is a click for the browser; it comes at once or not at all.
function swallowClick(): void {
  const swallow = (click: Event) => {
    click.preventDefault();
    click.stopPropagation();
  };
  window.addEventListener('click', swallow, { capture: true, once: true });
  setTimeout(() => window.removeEventListener('click', swallow, true));
}

window.addEventListener('pointerdown', begin, true);
window.addEventListener('pointermove', move, true);
window.addEventListener('pointerup', end, true);
window.addEventListener('pointercancel', end, true);
window.addEventListener('selectstart', (event) => {
  if (drag) event.preventDefault();
});
window.addEventListener('dragstart', (event) => {
  if (drag) event.preventDefault();
});
