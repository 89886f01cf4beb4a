/** Null where nothing lies that can be pressed. */
const pressableAt = ({ target }: MouseEvent) =>
  target instanceof Element ? target.closest('[tabindex], input, textarea') : null;

let pressed: Element | null = null;
let screenChanged = false;

/**
 * Call it when a press has given another meaning to what lies under the finger: its second half then
 * does nothing. Where another view lies there, that is so by itself.
 */
export function noteScreenChange(): void {
  screenChanged = true;
}

// The browser counts quick presses at one spot by itself; a finger's, too.
function guard(event: MouseEvent): void {
  const first = event.detail < 2;
  if (first && event.type === 'mousedown') {
    pressed = pressableAt(event);
    screenChanged = false;
  }
  const isOther = pressed !== null && pressableAt(event) !== pressed;
  if (first || !(screenChanged || isOther)) return;
  event.preventDefault();
  event.stopImmediatePropagation();
}
window.addEventListener('mousedown', guard, true);
window.addEventListener('click', guard, true);
