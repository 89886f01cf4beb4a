import { useEffect } from 'react';

const BAR_COLORS = { light: '#ffffff', dark: '#1c2230' };

/** A phone's browser paints its own bars in the page's theme colour. */
export function StatusBarStyle({ dark }: { dark: boolean }) {
  useEffect(() => {
    const color = dark ? BAR_COLORS.dark : BAR_COLORS.light;
    document.querySelector('meta[name="theme-color"]')?.setAttribute('content', color);
  }, [dark]);
  return null;
}
