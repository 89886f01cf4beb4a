import { type ReactNode, useState } from 'react';
import { Image, type ImageLoadEvent, type ImageProps } from 'react-native';

export type PictureProps = Omit<ImageProps, 'source' | 'src' | 'onLoad' | 'onError'> & {
  /** Addresses to try, best first. */
  sources: readonly string[];
  /** Shown when there is no picture, or none that loads. */
  placeholder?: ReactNode;
  onLoad?: (event: ImageLoadEvent, url: string) => void;
  /** None of the sources could be shown. */
  onError?: () => void;
};

/** What every picture of the server is drawn with: when one file fails, the next one is tried. */
export function Picture({ sources, placeholder = null, onLoad, onError, ...image }: PictureProps) {
  const list = sources.join('|');
  const [place, setPlace] = useState({ list, position: 0 });
  // Another list starts at its own first address.
  const position = place.list === list ? place.position : 0;
  const url = sources[position];
  if (!url) return placeholder;
  return (
    <Image
      resizeMethod="resize"
      fadeDuration={0}
      {...image}
      source={{ uri: url }}
      onLoad={onLoad && ((event) => onLoad(event, url))}
      onError={() => {
        setPlace({ list, position: position + 1 });
        if (position + 1 === sources.length) onError?.();
      }}
    />
  );
}

export type StoredPictureProps = Omit<PictureProps, 'sources'> & {
  path: string | null | undefined;
};
