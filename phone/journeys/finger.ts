import type { Page } from './page';
import type { Screen } from './screen';

/** A finger that moves less has pressed. */
const SLOP = 10;

/** Playwright's mouse as a finger on the glass. */
export function finger(screen: Screen): Page['mouse'] {
  let at = { x: 0, y: 0 };
  let pressed = at;

  async function wheel(x: number, y: number): Promise<void> {
    const { fabric, windows, drag } = screen.phone;
    const wanted = x ? 'AndroidHorizontalScrollView' : 'RCTScrollView';
    let list = fabric.hit(at.x, at.y, windows().at(-1));
    while (list && list.viewName !== wanted) list = fabric.parentOf(list.tag);
    if (list) await drag(list, { x, y });
  }

  async function click(x: number, y: number): Promise<void> {
    at = { x, y };
    // The system's window takes all touches.
    if (!screen.phone.alert) await screen.phone.tap(x, y);
  }

  return {
    wheel,
    click,
    async dblclick(x, y) {
      await click(x, y);
      await click(x, y);
    },
    async move(x, y) {
      at = { x, y };
    },
    async down() {
      pressed = at;
    },
    async up() {
      const [x, y] = [pressed.x - at.x, pressed.y - at.y];
      if (Math.hypot(x, y) < SLOP) return click(at.x, at.y);
      const to = at;
      at = pressed;
      const isSideways = Math.abs(x) > Math.abs(y);
      // What is no list follows the finger by itself.
      const { fabric, windows, swipe } = screen.phone;
      let list = fabric.hit(at.x, at.y, windows().at(-1));
      while (list && list.viewName !== 'AndroidHorizontalScrollView')
        list = fabric.parentOf(list.tag);
      if (isSideways && !list) return swipe(pressed, to);
      return wheel(isSideways ? x : 0, isSideways ? 0 : y);
    },
  };
}
