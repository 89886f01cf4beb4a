import { useState } from 'react';
import { Image, type ImageProps } from 'react-native';
import { mediaUrl } from './mediaUrls';

export type StoredImageProps = Omit<ImageProps, 'source' | 'src'> & {
  path: string | null | undefined;
};

type VariantImageProps = StoredImageProps & { variant: string | undefined };

/** Shows a smaller variant of a stored picture, and the picture itself when that fails. */
export function VariantImage({ path, variant, onError, ...image }: VariantImageProps) {
  const [failedVariant, setFailedVariant] = useState<string>();
  const url = variant === failedVariant ? mediaUrl(path) : variant;
  if (!url) return null;
  return (
    <Image
      {...image}
      source={{ uri: url }}
      onError={(event) => {
        setFailedVariant(variant);
        onError?.(event);
      }}
    />
  );
}
