const FRAGMENT_START = '#link=';
/** Holds the start link across a restart that the app starts itself. */
const RESTART_LINK_KEY = 'nuvel-restart-link';

/** The link named in the page's address; taken out, so that it opens once. */
function takeLink(): string | null {
  if (!location.hash.startsWith(FRAGMENT_START)) return null;
  const written = location.hash.slice(FRAGMENT_START.length);
  history.replaceState(history.state, '', location.pathname + location.search);
  try {
    return decodeURIComponent(written);
  } catch {
    return written;
  }
}

function takeRestartLink(): string | null {
  const link = sessionStorage.getItem(RESTART_LINK_KEY);
  sessionStorage.removeItem(RESTART_LINK_KEY);
  return link;
}

const restartLink = takeRestartLink();
let startedWith = takeLink() ?? restartLink;
const linkOfThisRun = startedWith;

export async function startLink(): Promise<string | null> {
  return linkOfThisRun;
}

export function onLink(listener: (url: string) => void): () => void {
  const tell = () => {
    const link = takeLink();
    if (link !== null) listener(link);
  };
  window.addEventListener('hashchange', tell);
  return () => window.removeEventListener('hashchange', tell);
}

export async function forgetStartLink(): Promise<void> {
  startedWith = null;
}

/** A phone names the start link again after the app has restarted itself; so does the page. */
export function carryStartLink(): void {
  if (startedWith !== null) sessionStorage.setItem(RESTART_LINK_KEY, startedWith);
}
