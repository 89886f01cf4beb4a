/**
 * The script that a page shown in the app's web view carries first in its head. On a phone the view
 * sees by itself where a page goes; a browser's frame is blind, so the page reports each step and
 * waits for a yes before it moves on. `src/device/WebPage.web.tsx` is the other end.
 *
 * It gives the page `nuvelFrame.go(url)`, `nuvelFrame.language`, `nuvelFrame.lose()` (as if the phone had
 * ended the page for want of memory) and, as on a phone, `ReactNativeWebView.postMessage(text)`. In a window of its own the page works as any other.
 */
export function frameSteps(status = 200): string {
  return `(() => {
  const app = window.parent === window ? null : window.parent;
  const tell = (report) => app && app.postMessage({ page: location.href, ...report }, '*');
  const waiting = new Map();
  let lastId = 0;

  const go = (url) => {
    const target = new URL(url, location.href).href;
    if (!app) {
      location.assign(target);
      return;
    }
    lastId += 1;
    waiting.set(lastId, target);
    tell({ nuvelFrame: 'ask', id: lastId, url: target });
  };

  window.addEventListener('message', (event) => {
    if (!app || event.source !== app || event.data?.nuvelFrame !== 'answer') return;
    const target = waiting.get(event.data.id);
    waiting.delete(event.data.id);
    if (target && event.data.yes) location.replace(target);
  });
  document.addEventListener('click', (event) => {
    const link = event.target instanceof Element && event.target.closest('a[href]');
    if (!link || event.defaultPrevented) return;
    event.preventDefault();
    go(link.href);
  });

  window.nuvelFrame = {
    go,
    language: /NuvelLang\\/(ar|en)/.exec(window.name)?.[1] ?? null,
    lose: () => tell({ nuvelFrame: 'lost' }),
  };
  if (app) {
    window.ReactNativeWebView = {
      postMessage: (text) => tell({ nuvelFrame: 'message', text: String(text) }),
    };
  }
  tell({ nuvelFrame: 'start', status: ${status} });
  window.addEventListener('load', () => tell({ nuvelFrame: 'loaded' }));
})();`;
}
