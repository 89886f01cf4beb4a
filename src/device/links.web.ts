const FRAGMENT_START = '#link=';

/** The link named in the page's address; taken out, so that it opens once. */
function takeFromAddress(): string | null {
  if (!location.hash.startsWith(FRAGMENT_START)) return null;
  const written = location.hash.slice(FRAGMENT_START.length);
  history.replaceState(history.state, '', location.pathname + location.search);
  try {
    return decodeURIComponent(written);
  } catch {
    return written;
  }
}

// Read while the code loads, as the way back copies the page's address.
let startLink = takeFromAddress();

export function takeLink(): string | null {
  const link = startLink;
  startLink = null;
  return link;
}

export function onLink(listener: (url: string) => void): () => void {
  const tell = () => {
    const link = takeFromAddress();
    if (link !== null) listener(link);
  };
  window.addEventListener('hashchange', tell);
  return () => window.removeEventListener('hashchange', tell);
}
