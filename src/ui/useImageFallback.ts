import { useState } from 'react';

/** Walks a list of addresses, best first, as their images fail to load. */
export function useImageFallback(urls: readonly string[]) {
  const list = urls.join('|');
  const [place, setPlace] = useState({ list, position: 0 });
  // Another list starts at its own first address.
  const position = place.list === list ? place.position : 0;
  return {
    url: urls[position],
    /** Moves on to the next address; false when there is none left. */
    advance(): boolean {
      if (position + 1 >= urls.length) return false;
      setPlace({ list, position: position + 1 });
      return true;
    },
  };
}
