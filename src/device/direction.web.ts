const DIRECTION_KEY = 'nuvel-direction';

/** The page sets its direction before any code loads; see `public/index.html`. */
export const isRtl: boolean = document.documentElement.dir === 'rtl';

export function setNextDirection(rtl: boolean): void {
  localStorage.setItem(DIRECTION_KEY, rtl ? 'rtl' : 'ltr');
}
