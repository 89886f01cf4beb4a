import { type ReactNode, useState } from 'react';
import { Image, type ImageStyle, type StyleProp } from 'react-native';
import { serviceSmallImageCandidates } from './mediaUrls';
import { useImageFallback } from './useImageFallback';

type ServiceThumbProps = {
  path: string | null | undefined;
  style?: StyleProp<ImageStyle>;
  /** Shown when there is no picture, or none that loads. */
  placeholder?: ReactNode;
};

/** The small cover of a service in rows and cards. */
export function ServiceThumb({ path, style, placeholder = null }: ServiceThumbProps) {
  const { url, advance } = useImageFallback(serviceSmallImageCandidates(path));
  const [failedPath, setFailedPath] = useState<string | null>(null);
  if (!url || failedPath === path) return placeholder;
  return (
    <Image
      source={{ uri: url }}
      style={style}
      resizeMode="cover"
      resizeMethod="resize"
      fadeDuration={0}
      onError={() => {
        if (!advance()) setFailedPath(path ?? null);
      }}
      aria-hidden
    />
  );
}
