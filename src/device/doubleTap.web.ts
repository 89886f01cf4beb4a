let screenChanged = false;

/** Call it when a press may have put something else under the finger: its second half then does nothing. */
export function noteScreenChange(): void {
  screenChanged = true;
}

// The browser counts quick presses at one spot by itself; a finger's, too.
function guard(event: MouseEvent): void {
  const first = event.detail < 2;
  if (first && event.type === 'mousedown') screenChanged = false;
  if (first || !screenChanged) return;
  event.preventDefault();
  event.stopImmediatePropagation();
}
window.addEventListener('mousedown', guard, true);
window.addEventListener('click', guard, true);
